/*
 * Answers questions about the pursuit's settings: which lottery segment a number of badges has
 * reached, what a purchase brings, and which prize section a rank falls into. The lookups change
 * nothing, so the same settings and input give the same answer. Segments and sections are searched
 * from the front for the first match, so both lists must be in ascending order. The Describe
 * methods tie the members to the names they have in the data.
 */
#include "liveops/events/pursuit/MissionPursuitMetaData.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include "economy/RewardConversionUtility.h"
#include "foundation/base/Money.h"
#include "kit/ValueType.h"

namespace MissionPursuit {

namespace {

// Counts whole units only: with 100000 rials for one, a price of 250000 gives 2. The check for a
// rate below 1 also keeps the division from meeting a zero.
int CountIn(const Money& price, int rialsForOne) {
    if (price.CurrencyCode() != "IRR" || rialsForOne < 1) return 0;
    const double count = std::trunc(price.Amount().ToDouble() / rialsForOne);
    // The clamp must come before the cast, because converting a double outside the range of int is
    // undefined. A negative amount becomes 0.
    return static_cast<int>(std::clamp(count, 0.0, double(std::numeric_limits<int>::max())));
}

}  // namespace

int MissionLotteryMetaData::GetSegmentIndex(int badges) const {
    // A threshold that is met exactly counts as passed. With thresholds 10, 30 and 60, 10 badges
    // give index 1.
    const auto isAhead = [badges](const Segment& segment) { return segment.badges > badges; };
    const auto ahead = std::ranges::find_if(segments, isAhead);
    // With 60 badges or more nothing is ahead, so the search ends at 3 and is cut to the last
    // index, 2. An empty list gives min(0, -1), which is -1.
    return static_cast<int>(std::min(ahead - segments.begin(), std::ssize(segments) - 1));
}

Ptr<const MissionLotteryMetaData::Segment> MissionLotteryMetaData::GetSegment(int badges) const {
    // This has to come first, as the index would be -1.
    if (segments.empty()) return nullptr;
    return segments.at(GetSegmentIndex(badges));
}

// Progress starts from the highest threshold below the current one, as two thresholds may be equal.
LotteryProgress MissionLotteryMetaData::GetProgress(int badges) const {
    // With thresholds 10, 30 and 60, 45 badges give 15 of 30, and 75 badges give 45 of 30, which
    // counts as finished. Without segments the result is 0 of 0.
    const Ptr<const Segment> segment = GetSegment(badges);
    if (!segment) return {};
    int start = 0;
    for (const Segment& other : segments)
        if (other.badges < segment->badges) start = std::max(start, other.badges);
    return {badges - start, segment->badges - start};
}

float LotteryProgress::DonePart() const {
    // The check for a finished stretch comes first, so that 0 of 0 gives 1 and is never divided.
    // 15 of 30 gives 0.5.
    return IsFinished() ? 1 : std::clamp(static_cast<float>(current) / static_cast<float>(length), 0.f, 1.f);
}

// Each count is rounded down on its own from the full price. At 50000 rials per dice and 20000 per
// badge, 90000 rials bring 1 dice and 4 badges.
int MissionPassiveTasksMetaData::DicesFor(const Money& price) const { return CountIn(price, rialsPerDice); }
int MissionPassiveTasksMetaData::BadgesFor(const Money& price) const { return CountIn(price, rialsPerBadge); }

RewardList LeaderboardTabMetaData::RewardBox::GetRewards() const {
    return RewardConversionUtility::GetRewards(rewards);
}

Ptr<const LeaderboardTabMetaData::Section> LeaderboardTabMetaData::GetSection(int rank) const {
    // With sections ending at ranks 1, 3 and 10, rank 2 falls into the second and rank 11 into
    // none.
    const auto covers = [rank](const Section& section) { return section.rank >= rank; };
    const auto section = std::ranges::find_if(sections, covers);
    // Rank 0 would otherwise match the first section, since its last rank is not below 0.
    if (rank < 1 || section == sections.end()) return nullptr;
    return *section;
}

int ClampedArray::GetValue(int index) const {
    // Without values the upper bound of the clamp would be -1, below the lower one, which
    // std::clamp does not allow.
    if (values.empty()) return 0;
    return values.at(std::clamp(index, 0, static_cast<int>(values.size()) - 1));
}

void MissionMetaDataJson::Describe(Fields& field) {
    field("type", type);
    field("id", id);
    field("data", data);
}

void MissionMetaDataGroupField::Describe(Fields& field) { field("json", json); }

void MissionLotteryMetaData::Segment::Describe(Fields& field) {
    field("prize", prize);
    field("badges", badges);
}

void MissionLotteryMetaData::Describe(Fields& field) { field("segments", segments); }

void MissionPassiveTasksMetaData::Describe(Fields& field) {
    field("rialsPerDice", rialsPerDice);
    field("rialsPerBadge", rialsPerBadge);
    field("badgesPerLevel", badgesPerLevel);
    field("rialsToDiceText", rialsToDiceText);
    field("rialsToBadgeText", rialsToBadgeText);
    field("levelToBadgesText", levelToBadgesText);
}

void MissionTabMetaData::DiceReward::Describe(Fields& field) {
    field("step", step);
    field("amount", amount);
}

void MissionTabMetaData::Day::Describe(Fields& field) {
    field("rewardBadges", rewardBadges);
    field("rewardDices", rewardDices);
    field("dices", dices);
    field("missions", missions);
}

void MissionTabMetaData::Describe(Fields& field) {
    field("missionsCount", missionsCount);
    field("days", days);
}

void SpecialMissionTabMetaData::Describe(Fields& field) {
    field("missions", missions);
    field("dailyMissions", dailyMissions);
}

void LeaderboardTabMetaData::RewardBox::Describe(Fields& field) { field("rewards", rewards); }

void LeaderboardTabMetaData::Section::Describe(Fields& field) {
    field("rank", rank);
    field("rewardIcon", rewardIcon);
    field("reward", reward);
}

void LeaderboardTabMetaData::Describe(Fields& field) { field("sections", sections); }

void ClampedArray::Describe(Fields& field) { field("values", values); }

void GameTabMetaData::DiceGameMetaData::Describe(Fields& field) {
    field("maxReRolls", maxReRolls);
    field("diceMultipliers", diceMultipliers);
    field("reRollPriceOverCount", reRollPriceOverCount);
}

void GameTabMetaData::Describe(Fields& field) { field("diceGame", diceGame); }

void MissionPursuitMetaData::Describe(Fields& field) {
    // The inherited fields come from here, among them the `endTime` that EndOfPlay() counts back
    // from.
    BrisquelEventMetaData::Describe(field);
    field("originTime", originTime);
    field("finishTime", finishTime);
    field("lottery", lottery);
    field("passiveTasks", passiveTasks);
    field("mission", mission);
    field("specialMission", specialMission);
    field("leaderboard", leaderboard);
    field("game", game);
}

void MissionPursuitGameEventMetaData::Describe(Fields& field) {
    BrisquelEventMetaData::Describe(field);
    field("leaderboardStartTime", leaderboardStartTime);
    field("leaderboardEndTime", leaderboardEndTime);
    field("title", title);
    field("prize", prize);
}

}  // namespace MissionPursuit
