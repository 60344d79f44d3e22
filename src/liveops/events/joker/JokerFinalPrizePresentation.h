#pragma once

#include "foundation/platform/Base.h"
#include "runtime/interface/Image.h"
#include "runtime/motion/Rig.h"
#include "runtime/sound/SoundSource.h"
#include "ui/TextAdapter.h"

class Reward;

namespace Joker {

// The final prize, above the last step. Once it is won, it comes to the middle of the stage and opens.
class JokerFinalPrizePresentation : public Base {
  public:
    void Setup(const Reward& reward);
    Routine PlayFinalRewardAnimation(Ref<Node> center);

    void Describe(Fields& field) override;

  private:
    Ref<Image> grandPrizeIcon;
    Ref<Node> coins;
    Ref<TextAdapter> rewardCount;
    Ref<Node> rewardParent;  // for a prize other than coins
    Ref<Node> background;
    Ref<Rig> joker;  // appears when the prize is won, and is sad
    Ref<SoundSource> winSound;
    std::string openIcon;
    int duration = 8;    // in seconds, of one turn of the shine
    int strength = 360;  // of that turn, in degrees
};

}  // namespace Joker
