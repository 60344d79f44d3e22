#pragma once

#include "foundation/base/PersistentTypes.h"
#include "foundation/platform/Base.h"
#include "runtime/interface/Image.h"
#include "runtime/motion/Rig.h"
#include "runtime/sound/SoundSource.h"

namespace SquidGame {

// The pond: a pad for each board of a step, and the player, who leaps from where he was last seen to where he is now.
class SquidGameCourse : public Base {
  public:
    struct Spot {
        bool operator==(const Spot&) const = default;

        int step = 0;
        int place = 0;  // 0 is the near bank; then come the pads, and the far bank with its gate
        bool isInWater = false;
    };
    void Setup(const PersistentInt& whereLastSeen) { seen = whereLastSeen; }
    void Show(const Spot& now, int boards);

    void Describe(Fields& field) override;

  protected:
    void Start() override;

  private:
    void MakePads(int boards);
    void PaintPads();
    Vector3 PositionOf(int place) const;
    void StandAt(const Spot& spot);
    Routine Follow();
    void Leap();
    void Fall();

    Ptr<const PersistentInt> seen;
    std::vector<Ref<Image>> pads;
    Spot shown;
    Spot now;

    Ref<Image> padMolde;
    Ref<Node> padsRoot;
    Ref<Node> nearBank;
    Ref<Node> farBank;
    Ref<Rig> player;
    Ref<Rig> gate;
    Ref<SoundSource> leapSound;
    Ref<SoundSource> fallSound;
    std::string nextPad;
    std::string sunkPad;
    float leapDelay = 0.28f;  // in seconds, as the following
    float leapDuration = 0.54f;
    float waitBetweenLeaps = 0.2f;
};

}  // namespace SquidGame
