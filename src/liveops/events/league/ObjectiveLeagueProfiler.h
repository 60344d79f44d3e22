#pragma once

#include "liveops/events/common/PlaceKnown.h"
#include "liveops/events/league/ObjectiveLeagueEventMetaData.h"

namespace ObjectiveLeague {

// What is stored for a league.
struct ObjectiveLeagueProfiler {
    explicit ObjectiveLeagueProfiler(const ObjectiveLeagueEventMetaData& data)
        : name(data.Look().name), id(name + "_" + data.GetId()), key(id + "_ObjectiveLeague") {}

    // The player has not joined on this phone, but may have on another one.
    bool MayHaveJoined(bool isOver) const { return !isJoined.Get() && !isPlaceKnown.When(isOver).Get(); }

    const std::string name;
    const std::string id;
    const std::string key;

    // How far the player has come. Each of these follows the one before.
    const PersistentBool isStarted{key + "_isStarted"};
    const PersistentBool isJoined{key + "_isJoined"};
    const PersistentBool isOnBoard{key + "_isOnBoard"};  // a board has shown him, which may take the server a while
    const PersistentBool isRewardClaimed{key + "_isRewardClaimed"};
    const PersistentBool isClosed{key + "_isClosed"};

    const PlaceKnown isPlaceKnown{key + "_isPlaceKnown"};  // the server has told whether he joined on another phone
    const PersistentInt score{key + "_score"};             // all that was earned on this phone
    const std::string syncedScoreKey{key + "_syncedScore"};
    const PersistentInt currentGroupReward{id + "_" + name + "_currentGroupReward"};  // the next one to claim

    const std::string isScenarioPlayedKey{key + "_isScenarioPlayed"};
    const PersistentBool isScenarioPlayed{isScenarioPlayedKey};
    const std::string isFinishedSentKey{key + "_isFinished"};
    const std::string isActivationSentKey{id + "_IS_EVENT_ACTIVATION_ANALYTICS_SENT"};

    void Reset() const {
        for (const PersistentBool* value :
             {&isStarted, &isJoined, &isOnBoard, &isRewardClaimed, &isClosed, &isScenarioPlayed})
            value->Set(false);
        for (const PersistentInt* value : {&score, &currentGroupReward}) value->Set(0);
        PersistentBool(isFinishedSentKey).Set(false);
    }
};

}  // namespace ObjectiveLeague
