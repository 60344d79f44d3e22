#pragma once

#include <algorithm>

#include "foundation/base/PersistentTypes.h"
#include "liveops/events/chickenclicker/ChickenClickerEventMetaData.h"

// What is stored of one run of the event. Each part has its own key below the event's.
namespace ChickenClicker {

inline std::string KeyOf(const ChickenClickerEventMetaData& data, const std::string& part) {
    return "ChickenClicker_" + data.GetId() + "_" + part;
}

// A whole number of eggs. Amounts that are too large for it are cut off.
inline std::int64_t Whole(double eggs) { return static_cast<std::int64_t>(std::clamp(eggs, 0.0, 9e18)); }

struct ChickenClickerMainProfiler {
    explicit ChickenClickerMainProfiler(const ChickenClickerEventMetaData& data) : key(KeyOf(data, "main")) {}

    const std::string key;
    const PersistentBool started{key + "_started"};
    const PersistentDouble eggs{key + "_eggs"};
    const PersistentDouble passiveEggs{key + "_passiveEggs"};  // from the farms, until the player has seen them
    const PersistentInt energy{key + "_energy"};
    const PersistentLong wheats{key + "_wheats"};
    const PersistentInt winStreak{key + "_winStreak"};
    const PersistentInt energyTurn{key + "_energyTurn"};  // how often it ran out today
    const PersistentLong energyFinishedTime{key + "_energyFinishedTime"};
    const PersistentLong lastTime{key + "_lastTime"};  // everything is counted up to this time
};

struct ChickenClickerFarmProfiler {
    ChickenClickerFarmProfiler(const ChickenClickerEventMetaData& data, const std::string& farm)
        : key(KeyOf(data, farm)) {}

    const std::string key;
    const PersistentInt level{key + "_level"};  // 0: the player does not have it
    const PersistentLong lastPurchase{key + "_lastPurchase"};
    const PersistentBool isNotHidden{key + "_isNotHidden"};  // a card has brought it
};

struct ChickenClickerMineProfiler {
    explicit ChickenClickerMineProfiler(const ChickenClickerEventMetaData& data) : key(KeyOf(data, "mine")) {}

    const std::string key;
    const PersistentInt dailyComboDay{key + "_dailyComboDay"};  // the day to which the next value belongs
    const PersistentBool dailyComboClaimed{key + "_dailyComboClaimed"};
};

struct ChickenClickerDailyComboProfiler {
    explicit ChickenClickerDailyComboProfiler(const ChickenClickerEventMetaData& data)
        : key(KeyOf(data, "daily_combo_rewards")) {}
    PersistentBool IsClaimed(const std::string& farm) const { return PersistentBool(key + "_claimedCards_" + farm); }

    const std::string key;
    const PersistentInt currentDay{key + "_currentDay"};  // the day to which all the others belong
    const PersistentInt claimedCardsCount{key + "_claimedCardsCount"};
    const PersistentBool shouldClaimCardByWheats{key + "_shouldClaimCardByWheats"};
};

struct ChickenClickerEarnProfiler {
    explicit ChickenClickerEarnProfiler(const ChickenClickerEventMetaData& data) : key(KeyOf(data, "earn")) {}

    const std::string key;
    const PersistentInt currentDay{key + "_currentDay"};  // the gift's place among the daily gifts
    const PersistentInt totalDay{key + "_totalDay"};      // the day of the event
    const PersistentBool claimed{key + "_claimed"};
    const PersistentBool isDailyRewardPopupOpened{key + "_isDailyRewardPopupOpened"};  // it has opened by itself today
};

struct ChickenClickerEarnTaskProfiler {
    ChickenClickerEarnTaskProfiler(const ChickenClickerEventMetaData& data, const std::string& task)
        : key(KeyOf(data, "earn_task_" + task)) {}

    const std::string key;
    const PersistentBool claimed{key + "_claimed"};
    const PersistentBool used{key + "_used"};
    const PersistentLong useTime{key + "_useTime"};  // when its link was first opened
};

// The highest number of friends that the server has told.
inline PersistentInt FriendsCount(const ChickenClickerEventMetaData& data) {
    return PersistentInt(KeyOf(data, "friends") + "_count");
}

struct ChickenClickerFriendProfiler {
    ChickenClickerFriendProfiler(const ChickenClickerEventMetaData& data, int id)
        : key(KeyOf(data, "friend_" + std::to_string(id))) {}

    const std::string key;
    const PersistentBool joinClaimed{key + "_joinClaimed"};
    const PersistentBool convertedClaimed{key + "_convertedClaimed"};
};

// How many tickets the player has for a prize, as far as it is known here.
inline PersistentInt TicketCount(const ChickenClickerEventMetaData& data, int prize) {
    return PersistentInt(KeyOf(data, "prize_" + std::to_string(prize)) + "_count");
}

// A ticket that the player has paid for, as long as it is not known whether it was sold.
struct TicketOrder {
    bool isOpen = false;
    int prize = 0;
    std::int64_t price = 0;
    int count = 0;  // how many tickets for that prize he had before

    bool operator==(const TicketOrder&) const = default;
    void Describe(Fields& field) {
        field("isOpen", isOpen);
        field("prize", prize);
        field("price", price);
        field("count", count);
    }
};

inline PersistentBool IsCodeUsed(const ChickenClickerEventMetaData& data, const std::string& code) {
    return PersistentBool(KeyOf(data, "prize_code_" + code) + "_used");
}

}  // namespace ChickenClicker
