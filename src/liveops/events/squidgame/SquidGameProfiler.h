#pragma once

#include "economy/shop/OpenPayments.h"
#include "foundation/base/PersistentTypes.h"
#include "liveops/events/squidgame/SquidGameMetaData.h"

namespace SquidGame {

// What is stored for the player's way through the steps, under the event's id.
struct SquidGameProfiler {
    explicit SquidGameProfiler(const SquidGameMetaData& data) : id(data.GetId()), key(id + "_Main") {}

    // The values of a player who stands before the first board of a step.
    std::vector<StoredValue> AtTheBeginningOf(int step) const {
        return {currentStep.To(step), currentBoard.To(0), stepCompleted.To(false), voted.To(false), vote.To(0)};
    }
    std::string SentKey(const std::string& eventName) const {
        return id + "_Analytics_SquidGame_oneTimeEvents_" + eventName;
    }

    const std::string id;
    const std::string key;  // also for the reports that have yet to reach the server
    const PersistentInt currentStep{key + "_SquidGame_currentStep"};    // the player's, who may lag behind
    const PersistentInt currentBoard{key + "_SquidGame_currentBoard"};  // the next one to win
    const PersistentBool stepCompleted{key + "_SquidGame_stepCompleted"};
    const PersistentBool rewardAvailable{key + "_SquidGame_rewardAvailable"};  // for the player's step
    const PersistentBool grandPrizeClaimed{key + "_SquidGame_grandPrizeClaimed"};
    const PersistentBool voted{key + "_SquidGame_voted"};
    const PersistentInt vote{key + "_SquidGame_vote"};
    const PersistentInt playerNumber{key + "_SquidGame_playerNumber"};   // 0: not drawn yet
    const PersistentBool isRevivePaid{key + "_SquidGame_isRevivePaid"};  // and not spent yet
    const OpenPayments reviveInPayment{key + "_SquidGame_reviveInPayment"};
    const PersistentInt lastShownSpot{key + "_SquidGame_shownPlace"};  // where the lobby has last shown him
};

}  // namespace SquidGame
