#pragma once

#include "economy/Reward.h"
#include "liveops/core/BrisquelEventMetaData.h"
#include "shell/framework/GameState.h"
#include "ui/RemainedTimePresenter.h"
#include "ui/widgets/ScalableGridLayout.h"

namespace DogTraining {

// Rewards side by side.
class DogTrainingRewardPresenter : public Base {
  public:
    void Setup(const RewardList& rewards);  // in place of the former ones
    void Describe(Fields& field) override;

  private:
    Ref<ScalableGridLayout> scalableGrid;
    std::vector<Ref<Node>> cells;
};

// Says what the school is about. It closes when the lobby opens.
class Popup_DogTrainingIntro : public GameState {
  public:
    void Setup(Delegate<> onPlayButtonClick, const BrisquelEventMetaData& event);
    void OnPlayClick() { onPlay(); }
    void Describe(Fields& field) override;

  private:
    Ref<RemainedTimePresenter> remainedTimePresenter;
    Delegate<> onPlay;
};

// Shows the reward of the last stage.
class Popup_DogTrainingFinalPrizes : public GameState {
  public:
    void Setup(const RewardList& rewards, const BrisquelEventMetaData& event);
    void Describe(Fields& field) override;

  private:
    Ref<RemainedTimePresenter> stageRemainedTimePresenter;
    Ref<DogTrainingRewardPresenter> rewardPresenter;
};

}  // namespace DogTraining
