#pragma once

#include <map>

#include "foundation/platform/Base.h"
#include "runtime/sound/SoundSource.h"
#include "ui/TextAdapter.h"

namespace MissionPursuit {

// Lets claimed badges, dice and points fly to their counters. This is only for show: the player already has them.
//
// The overlay has a child node for each type, such as "badge", with its picture. Copies of it fly to the node
// "badgeTarget", which may be anywhere on the same screen. If that node is not in view, the count rises from the place
// where it was earned.
class ClaimOverlayView : public Base {
  public:
    void Claim(std::string_view type, int count, Vector3 start);  // `start` is a place in the world
    // What a counter should show for `count`: those that are still flying to it are left out.
    int Arrived(std::string_view type, int count) const;

    void Describe(Fields& field) override;

  private:
    void Fly(const Node& picture, Vector3 start, Node& target, float delay, Delegate<> onArrived);
    void ShowCount(int count, Vector3 place);

    Ref<TextAdapter> countMolde;  // inactive
    Ref<SoundSource> arriveSound;
    float time = 0.3f;     // seconds within which all of them start
    float flight = 0.6f;   // seconds that each of them flies
    int maxItems = 50;     // at most this many fly for one claim; more would make a phone stutter
    int maxParticles = 5;  // the counter jumps for at most this many of them
    float lifeTime = 1;    // seconds for which a rising count is shown
    float bend = 160;      // how far their paths spread at most
    std::map<std::string, int, std::less<>> onTheirWay;
};

}  // namespace MissionPursuit
