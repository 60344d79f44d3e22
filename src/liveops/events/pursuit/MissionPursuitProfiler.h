#pragma once

#include "foundation/base/PersistentTypes.h"
#include "liveops/events/pursuit/MissionPursuitMetaData.h"

namespace MissionPursuit {

struct LobbyRecord {
    int badges = 0;
    int passiveBadges = 0;  // for won levels and purchases, until the player has seen them
    int passiveDices = 0;

    void Describe(Fields& field);
};

struct DiceGameRecord {
    int dicesCount = 0;  // that the player has

    void Describe(Fields& field);
};

struct LeaderboardRecord {
    bool isClaimed = false;
    bool isCompleted = false;  // nothing is left to claim

    void Describe(Fields& field);
};

struct ClaimedDaysRecord {
    std::vector<int> claimedDays;  // whose reward the player has

    void Describe(Fields& field);
};

struct DailySpecialMissionRecord {
    int currentDailyMissionDay = 0;  // its place in the list

    void Describe(Fields& field);
};

struct DiceRewardRecord {
    bool isClaimed = false;

    void Describe(Fields& field);
};

// What is stored of a pursuit, by its id.
struct MissionPursuitProfiler {
    explicit MissionPursuitProfiler(const MissionPursuitMetaData& data) : id(data.GetId()) {}

    PersistentRecord<DiceRewardRecord> DiceReward(int day, std::size_t place) const;
    PersistentString ShownMission(std::size_t place) const;
    PersistentBool TutorialShown(std::string_view tab) const;

    const std::string id;
    const std::string dayKey = "mission_pursuit_mission_tab_" + id;

    const PersistentRecord<LobbyRecord> lobby{"mission_pursuit_lobby_" + id};
    const PersistentRecord<DiceGameRecord> dice{"mission_pursuit_lobby_game_dice_" + id};
    const PersistentRecord<LeaderboardRecord> leaderboard{"mission_pursuit_lobby_leaderboard_" + id};

    const PersistentInt currentDay{dayKey + "_currentDay"};            // the last one that was begun
    const PersistentInt claimedMissions{dayKey + "_claimedMissions"};  // this and the following: of that day
    const PersistentInt createdMissions{dayKey + "_createdMissions"};  // that have been shown
    const PersistentBool isDayClaimed{dayKey + "_isClaimed"};
    const PersistentInt shownMissions{dayKey + "_loadedMissionsCount"};
    const PersistentRecord<ClaimedDaysRecord> claimedDays{"mission_pursuit_lobby_mission_tab_" + id};

    const PersistentRecord<DailySpecialMissionRecord> dailySpecial{"mission_pursuit_lobby_special_mission_" + id};
};

}  // namespace MissionPursuit
