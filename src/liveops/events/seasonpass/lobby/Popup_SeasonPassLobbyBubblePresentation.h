#pragma once

#include "economy/Reward.h"
#include "shell/framework/GameState.h"
#include "ui/TextAdapter.h"
#include "ui/rewards/BaseRewardPresentation.h"

namespace SeasonPass {

// A bubble beside a reward. It says what the reward is waiting for and shows what is in it. Rewards for the map have a
// preview instead. The bubble closes when the track moves, as the reward then moves away from it.
class Popup_SeasonPassLobbyBubblePresentation : public GameState {
  public:
    // With `isCycling` its parts are shown one after another.
    void Setup(std::string_view message, const Reward& newReward, const Node& anchor, bool isCycling,
               Delegate<> newOnPreviewFinished);
    void OnPreviewClick();

    void Describe(Fields& field) override;

  private:
    void ShowParts(bool isCycling);
    void Place(const Node& anchor);
    Routine CloseWithMoving(Ref<Node> track);
    Routine Cycle();

    std::unique_ptr<Reward> reward;
    RewardList parts;
    std::vector<Ref<BaseRewardPresentation>> partViews;
    Delegate<> onPreviewFinished;

    Ref<Node> bubble;
    Ref<Node> tail;
    Ref<TextAdapter> messageText;
    Ref<Node> rewardParent;
    Ref<Node> previewButton;
};

}  // namespace SeasonPass
