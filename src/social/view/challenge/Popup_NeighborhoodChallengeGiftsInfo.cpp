#include "social/view/challenge/Popup_NeighborhoodChallengeGiftsInfo.h"

#include <fmt/format.h>

#include "kit/Type.h"
#include "kit/ValueType.h"
#include "shell/framework/Localization.h"
#include "ui/rewards/RewardPresentationFactory.h"

const Named<Popup_NeighborhoodChallengeGiftsInfo, GameState> named("Popup_NeighborhoodChallengeGiftsInfo");

namespace {

std::string TitleOf(const ChallengeRankingReward& reward) {
    if (reward.IsLastReward()) return Localized("UI/NeighborhoodChallenge/RanksFrom", reward.start);
    if (reward.start == reward.end) return Localized("UI/NeighborhoodChallenge/Rank", reward.start);
    return Localized("UI/NeighborhoodChallenge/Ranks", reward.start, reward.end);
}

}  // namespace

void Popup_NeighborhoodChallengeGiftsInfo::Setup(const std::vector<ChallengeRankingReward>& rankingRewards) {
    const RewardPresentationFactory factory;
    for (const ChallengeRankingReward& reward : rankingRewards) {
        Node& box = rewardInfoBox->Copy(*contentParent);
        box.SetActive(true);
        box.FindNode("titleText")->Get<TextAdapter>()->SetText(TitleOf(reward));
        shownRewards.push_back(reward.GetRewards());
        for (const auto& one : shownRewards.back())
            factory.GenerateRewardPresentation(RewardPresentationType::BottomValue, *one, *box.FindNode("rewards"));
    }
}

void Popup_NeighborhoodChallengeGiftsInfo::Describe(Fields& field) {
    GameState::Describe(field);
    field("contentParent", contentParent);
    field("rewardInfoBox", rewardInfoBox);
}
