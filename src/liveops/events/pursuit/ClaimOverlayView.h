#pragma once

#include <map>

#include "foundation/platform/Base.h"
#include "runtime/sound/SoundSource.h"
#include "ui/TextAdapter.h"

namespace MissionPursuit {

// Lets what was claimed fly to its counter. Nothing depends on it: the counts are right before.
//
// Each kind has a picture of its name below the overlay, and the place where it arrives is called "badgeTarget" for a
// "badge", anywhere on the same screen. Where there is none in view, the count rises from where it was earned.
class ClaimOverlayView : public Base {
  public:
    void Claim(std::string_view type, int count, Vector3 start);  // in the world
    // What a counter shows of so many: those on their way to it are not there yet.
    int Arrived(std::string_view type, int count) const;

    void Describe(Fields& field) override;

  private:
    void Fly(const Node& picture, Vector3 start, Node& target, float delay, Delegate<> onArrived);
    void ShowCount(int count, Vector3 place);

    Ref<TextAdapter> countMolde;  // inactive
    Ref<SoundSource> arriveSound;
    float time = 0.3f;     // in which all of them leave
    float flight = 0.6f;   // of each
    int maxItems = 50;     // stand for more, of which a phone would stutter
    int maxParticles = 5;  // so many are seen arriving
    float lifeTime = 1;    // of a count
    float bend = 160;      // how far their ways part, at most
    std::map<std::string, int, std::less<>> onTheirWay;
};

}  // namespace MissionPursuit
