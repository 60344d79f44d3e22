/*
 * Builds the storage keys that depend on a day, a place or a tab, and names the fields inside the
 * stored records. The pursuit's id is part of these keys, so two pursuits do not share progress.
 * Changing a key or a field name would leave what players have already stored unread.
 */
#include "liveops/events/pursuit/MissionPursuitProfiler.h"

#include <fmt/format.h>

#include "kit/ValueType.h"

namespace MissionPursuit {

PersistentRecord<DiceRewardRecord> MissionPursuitProfiler::DiceReward(int day, std::size_t place) const {
    // For id "p1", day 2 and place 0 the key is "p1_lobby_missions_dice_reward_2_0".
    return PersistentRecord<DiceRewardRecord>(fmt::format("{}_lobby_missions_dice_reward_{}_{}", id, day, place));
}

PersistentString MissionPursuitProfiler::ShownMission(std::size_t place) const {
    // The key has no day in it, so a later day writes over the same places.
    return PersistentString(fmt::format("{}_loadedMissions_item{}", dayKey, place));
}

PersistentBool MissionPursuitProfiler::TutorialShown(std::string_view tab) const {
    return PersistentBool(fmt::format("MissionPursuit_{}_Is_{}_Tab_Tutorial_Showed", id, tab));
}

bool MissionPursuitProfiler::HasBadges() const {
    const LobbyRecord now = lobby.Get();
    // Passive badges count even before the player has seen them, and the server's total counts
    // even if the lobby record here is empty.
    return now.badges + now.passiveBadges > 0 || totalScore.Get() > 0;
}

void LobbyRecord::Describe(Fields& field) {
    field("Badges", badges);
    field("PassiveBadges", passiveBadges);
    field("PassiveDices", passiveDices);
}

void DiceRecord::Describe(Fields& field) {
    field("Value", value);
    field("Locked", isLocked);
    field("Position", position);
    field("Rotation", rotation);
}

void DiceGameRecord::Describe(Fields& field) {
    field("Scores", scores);
    field("DicesCount", dicesCount);
    field("DiceMultiplier", diceMultiplier);
    field("IsPlaying", isPlaying);
    field("ReRollTurn", reRollTurn);
    field("CurrentDices", currentDices);
    field("LockedDices", lockedDices);
}

void GameLeaderboardRecord::Describe(Fields& field) { field("TabIndex", tabIndex); }

void LeaderboardRecord::Describe(Fields& field) {
    field("IsClaimed", isClaimed);
    field("IsCompleted", isCompleted);
}

void ClaimedDaysRecord::Describe(Fields& field) { field("ClaimedDays", claimedDays); }

void DailySpecialMissionRecord::Describe(Fields& field) { field("CurrentDailyMissionDay", currentDailyMissionDay); }

void DiceRewardRecord::Describe(Fields& field) { field("Claimed", isClaimed); }

}  // namespace MissionPursuit
