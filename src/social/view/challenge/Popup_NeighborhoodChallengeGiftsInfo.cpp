/*
 * Fills a popup with one box for each range of ranks, showing the ranks as text and the rewards as
 * a row of presentations.
 */
#include "social/view/challenge/Popup_NeighborhoodChallengeGiftsInfo.h"

#include <fmt/format.h>

#include "kit/Type.h"
#include "kit/ValueType.h"
#include "shell/framework/Localization.h"
#include "social/view/challenge/PrizeCounts.h"
#include "ui/rewards/RewardPresentationFactory.h"
#include "ui/widgets/ShrinkToWidth.h"

const Named<Popup_NeighborhoodChallengeGiftsInfo, GameState> named("Popup_NeighborhoodChallengeGiftsInfo");

namespace {

// A range without an end reads "from here on", a single rank shows one number, and others show
// both: start 4 and end 10 give the words for "persons 4 to 10". The open end is tested first,
// since its end is no rank that could be printed.
std::string RanksOf(const ChallengeRankingReward& reward) {
    if (reward.IsLastReward())
        return fmt::format("{} {} {}", Localized("UI/Misc/Person"), reward.start, Localized("UI/Misc/ToTheEnd"));
    if (reward.start == reward.end) return fmt::format("{} {}", Localized("UI/Misc/Person"), reward.start);
    return fmt::format("{} {} {} {}", Localized("UI/Misc/Persons"), reward.start, Localized("UI/Misc/To"), reward.end);
}

}  // namespace

void Popup_NeighborhoodChallengeGiftsInfo::Setup(const std::vector<ChallengeRankingReward>& rankingRewards) {
    const RewardPresentationFactory factory;
    for (const ChallengeRankingReward& reward : rankingRewards) {
        Node& box = rewardInfoBox->Copy(*contentParent);
        box.SetActive(true);
        box.FindNode("ranksText")->Get<TextAdapter>()->SetText(RanksOf(reward));
        // Kept in the popup, so that the list from which the presentations are made outlasts this
        // pass of the loop.
        shownRewards.push_back(reward.GetRewards());
        Node& row = *box.FindNode("rewards");
        for (const auto& one : shownRewards.back())
            factory.GenerateRewardPresentation(RewardPresentationType::BottomValue, *one, row);
        // The counts can be written only once the presentations are in the row, and the shrinking
        // comes last because the texts change the width.
        WritePrizeCounts(row);
        ShrinkToWidth(row, row.Size().x);
    }
}

void Popup_NeighborhoodChallengeGiftsInfo::Describe(Fields& field) {
    GameState::Describe(field);
    field("contentParent", contentParent);
    field("rewardInfoBox", rewardInfoBox);
}
