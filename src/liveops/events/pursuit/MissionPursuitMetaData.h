#pragma once

#include "economy/SelectableReward.h"
#include "liveops/core/BrisquelEventMetaData.h"

class Money;

namespace MissionPursuit {

// A mission as the server sends it. `data` is a JSON object in a string, with the fields of this kind of mission.
struct MissionMetaDataJson {
    std::string type;  // the name of its kind
    std::string id;
    std::string data;

    void Describe(Fields& field);
};

// Use PlayableMissions() in MissionViewable.h to get those that count: some may be impossible to complete here.
struct MissionMetaDataGroupField {
    std::vector<MissionMetaDataJson> json;

    void Describe(Fields& field);
};

// How far the player is on the way from one threshold of the lottery to the next.
struct LotteryProgress {
    float DonePart() const;
    bool IsFinished() const { return current >= length; }

    int current = 0;  // exceeds the length once the last threshold is passed
    int length = 0;
};

struct MissionLotteryMetaData {
    struct Segment {
        int prize = 0;   // the number of its picture
        int badges = 0;  // needed to pass it

        void Describe(Fields& field);
    };
    int GetSegmentIndex(int badges) const;  // the first that is not passed yet, or else the last; -1 if there are none
    Ptr<const Segment> GetSegment(int badges) const;
    LotteryProgress GetProgress(int badges) const;

    std::vector<Segment> segments;

    void Describe(Fields& field);
};

// What the player gets without doing a mission.
struct MissionPassiveTasksMetaData {
    // What a purchase brings. Only prices in rials count.
    int DicesFor(const Money& price) const;
    int BadgesFor(const Money& price) const;

    int rialsPerDice = 0;
    int rialsPerBadge = 0;
    int badgesPerLevel = 0;  // for each won level
    std::string rialsToDiceText;
    std::string rialsToBadgeText;
    std::string levelToBadgesText;

    void Describe(Fields& field);
};

struct MissionTabMetaData {
    struct DiceReward {
        int step = 0;  // how many missions of the day must be claimed for it
        int amount = 0;

        void Describe(Fields& field);
    };
    struct Day {
        int rewardBadges = 15;  // once all missions of the day are claimed
        int rewardDices = 15;
        std::vector<DiceReward> dices;
        MissionMetaDataGroupField missions;

        void Describe(Fields& field);
    };
    int missionsCount = 3;  // how many are shown at once
    std::vector<Day> days;

    void Describe(Fields& field);
};

struct SpecialMissionTabMetaData {
    MissionMetaDataGroupField missions;
    MissionMetaDataGroupField dailyMissions;  // one a day, in turn

    void Describe(Fields& field);
};

struct LeaderboardTabMetaData {
    struct RewardBox {
        RewardList GetRewards() const;

        std::vector<SelectableReward> rewards;

        void Describe(Fields& field);
    };
    struct Section {
        int rank = 0;  // the last rank that belongs to it
        int rewardIcon = 0;
        RewardBox reward;

        void Describe(Fields& field);
    };
    Ptr<const Section> GetSection(int rank) const;  // none below the last section, or without a rank

    std::vector<Section> sections;

    void Describe(Fields& field);
};

// An index beyond the end returns the last value.
struct ClampedArray {
    int GetValue(int index) const;  // 0 if there are no values

    std::vector<int> values;

    void Describe(Fields& field);
};

struct GameTabMetaData {
    struct DiceGameMetaData {
        int maxReRolls = 0;
        std::vector<int> diceMultipliers;
        ClampedArray reRollPriceOverCount;  // in coins, by the number of dice on the table

        void Describe(Fields& field);
    };
    DiceGameMetaData diceGame;

    void Describe(Fields& field);
};

// The pursuit. Its days are counted from `originTime`. After the end of play, the final ranks bring prizes.
struct MissionPursuitMetaData : BrisquelEventMetaData {
    std::int64_t EndOfPlay() const { return endTime - finishTime; }  // in Unix seconds
    void Describe(Fields& field) override;

    std::int64_t originTime = 0;  // in Unix seconds
    std::int64_t finishTime = 0;  // play ends this many seconds before the event
    MissionLotteryMetaData lottery;
    MissionPassiveTasksMetaData passiveTasks;
    MissionTabMetaData mission;
    SpecialMissionTabMetaData specialMission;
    LeaderboardTabMetaData leaderboard;
    GameTabMetaData game;
};

// A period of the dice game's board, which is an event of its own.
struct MissionPursuitGameEventMetaData : BrisquelEventMetaData {
    void Describe(Fields& field) override;

    std::int64_t leaderboardStartTime = 0;
    std::int64_t leaderboardEndTime = 0;
    std::string title;
    std::string prize;
};

}  // namespace MissionPursuit
