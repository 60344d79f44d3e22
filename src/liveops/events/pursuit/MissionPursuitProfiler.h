#pragma once

#include <map>

#include "liveops/events/common/PlaceKnown.h"
#include "liveops/events/pursuit/MissionPursuitMetaData.h"
#include "runtime/Math.h"

namespace MissionPursuit {

struct LobbyRecord {
    int badges = 0;
    int passiveBadges = 0;  // for won levels and purchases, until the player has seen them
    int passiveDices = 0;

    void Describe(Fields& field);
};

// A die on the table, and where it came to rest in the tray.
struct DiceRecord {
    int value = 1;
    bool isLocked = false;  // for the rest of the turn
    Vector3 position;
    Vector3 rotation;  // in degrees

    void Describe(Fields& field);
};

struct DiceGameRecord {
    std::map<std::string, int> scores;  // by the id of the period in which they were made
    int dicesCount = 0;                 // how many the player has
    int diceMultiplier = 1;             // how many are thrown at once
    bool isPlaying = false;             // during a turn, from the throw until its points are counted
    int reRollTurn = 0;                 // 1 after the first throw
    std::vector<DiceRecord> currentDices;
    std::vector<DiceRecord> lockedDices;  // are not thrown again

    void Describe(Fields& field);
};

struct GameLeaderboardRecord {
    int tabIndex = 0;  // the period that was last looked at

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

// A record that the lobby reads in each frame. It is parsed again only if it has changed.
template <Described T>
class OftenReadRecord {
  public:
    explicit OftenReadRecord(const std::string& key) : record(key), text(key) {}

    T Get() const {
        if (std::string now = text.Get(); now != knownText) {
            known = record.Get();
            knownText = std::move(now);
        }
        return known;
    }
    void Set(const T& value) const { record.Set(value); }
    StoredValue To(const T& value) const { return record.To(value); }

  private:
    const PersistentRecord<T> record;
    const PersistentString text;
    mutable std::string knownText;
    mutable T known;
};

// What is stored of a pursuit, by its id.
struct MissionPursuitProfiler {
    explicit MissionPursuitProfiler(const MissionPursuitMetaData& data) : id(data.GetId()) {}

    PersistentRecord<DiceRewardRecord> DiceReward(int day, std::size_t place) const;
    PersistentString ShownMission(std::size_t place) const;
    PersistentBool TutorialShown(std::string_view tab) const;
    bool HasBadges() const;

    const std::string id;
    const std::string dayKey = "mission_pursuit_mission_tab_" + id;

    const OftenReadRecord<LobbyRecord> lobby{"mission_pursuit_lobby_" + id};
    const OftenReadRecord<DiceGameRecord> dice{"mission_pursuit_lobby_game_dice_" + id};
    const PersistentRecord<GameLeaderboardRecord> periods{"mission_pursuit_lobby_game_leaderboard_" + id};
    const OftenReadRecord<LeaderboardRecord> leaderboard{"mission_pursuit_lobby_leaderboard_" + id};
    const std::string syncedScoreKey = id + "_synced_score";
    const PersistentInt totalScore{syncedScoreKey + "_Total"};  // told by the server, with badges from other phones
    const PlaceKnown isPlaceKnown{id + "_Is_Place_Known"};      // the server has been asked for those

    const PersistentInt currentDay{dayKey + "_currentDay"};            // the last day that was begun
    const PersistentInt claimedMissions{dayKey + "_claimedMissions"};  // this and the following belong to that day
    const PersistentInt createdMissions{dayKey + "_createdMissions"};  // how many have been shown
    const PersistentBool isDayClaimed{dayKey + "_isClaimed"};
    const PersistentInt shownMissions{dayKey + "_loadedMissionsCount"};
    const PersistentRecord<ClaimedDaysRecord> claimedDays{"mission_pursuit_lobby_mission_tab_" + id};

    const PersistentRecord<DailySpecialMissionRecord> dailySpecial{"mission_pursuit_lobby_special_mission_" + id};
};

}  // namespace MissionPursuit
