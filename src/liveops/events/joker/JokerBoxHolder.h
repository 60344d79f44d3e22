#pragma once

#include "runtime/interface/Control.h"
#include "runtime/motion/Rig.h"
#include "runtime/sound/SoundSource.h"
#include "ui/rewards/BaseRewardPresentation.h"

namespace Joker {

enum class BoxState { Closed = 0, Showed = 1, Opened = 2 };

// One of the boxes. It appears closed, opens with a reward or the joker in it, and disappears again.
class JokerBoxHolder : public Base {
  public:
    void Setup(Delegate<JokerBoxHolder&> newOnPicked);

    // Returns false for the box in which the player has met the joker: it sits out the next turn.
    bool ShowBox(int stageIndex);
    void OpenBoxWithReward(const Reward& reward);
    void OpenBoxWithJoker();
    void ShowOff();  // the joker comes to the front of the stage
    void CloseBox();
    Ref<BaseRewardPresentation> TakeReward();  // before the box closes

    void Describe(Fields& field) override;

  protected:
    void OnCreated() override;

  private:
    void OnClick();
    void OpenBox(std::string_view clip);

    BoxState state = BoxState::Closed;
    bool isSelected = false;
    bool containsJoker = false;
    Vector3 initPosition;
    Delegate<JokerBoxHolder&> onPicked;
    Ref<BaseRewardPresentation> reward;

    Ref<Button> button;
    Ref<Rig> rig;
    Ref<Node> rewardParent;
    Ref<Node> shine;  // behind what the player finds
    Ref<SoundSource> openSound;
    Ref<SoundSource> laughSound;
    float rewardScale = 1;
    float jokerScale = 1.35f;
    Vector3 jokerPlace{-10, 18, 0};
};

}  // namespace Joker
