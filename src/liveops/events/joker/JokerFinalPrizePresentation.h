#pragma once

#include "foundation/platform/Base.h"
#include "runtime/interface/Image.h"
#include "runtime/motion/Rig.h"
#include "runtime/sound/SoundSource.h"
#include "ui/TextAdapter.h"

class Reward;

namespace Joker {

// What waits above the last step. Once it is won, it comes to the middle of the stage and opens.
class JokerFinalPrizePresentation : public Base {
  public:
    void Setup(const Reward& reward);
    Routine PlayFinalRewardAnimation(Ref<Node> center);

    void Describe(Fields& field) override;

  private:
    Ref<Image> grandPrizeIcon;
    Ref<Node> coins;
    Ref<TextAdapter> rewardCount;
    Ref<Node> rewardParent;  // of one that is no coins
    Ref<Node> background;
    Ref<Rig> joker;  // he does not like to see it
    Ref<SoundSource> winSound;
    std::string openIcon;
    int duration = 8;    // in seconds, in which the shine
    int strength = 360;  // turns by so many degrees
};

}  // namespace Joker
