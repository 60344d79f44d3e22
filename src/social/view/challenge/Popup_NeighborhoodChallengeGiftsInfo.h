#pragma once

#include <vector>

#include "shell/framework/GameState.h"
#include "social/ChallengeData.h"
#include "ui/TextAdapter.h"

// All that there is to win in the challenge, by rank.
class Popup_NeighborhoodChallengeGiftsInfo : public GameState {
  public:
    void Setup(const std::vector<ChallengeRankingReward>& rankingRewards);
    void Describe(Fields& field) override;

  private:
    Ref<Node> contentParent;
    Ref<Node> rewardInfoBox;
    std::vector<RewardList> shownRewards;
};
