#pragma once

#include "economy/shop/OpenPayments.h"
#include "foundation/base/PersistentTypes.h"
#include "liveops/events/orchardguard/RamboEventMetaData.h"

namespace Rambo {

// What is stored for the event, under its id.
struct RamboProfiler {
    explicit RamboProfiler(const RamboEventMetaData& data) : key(data.GetId()) {}

    const std::string key;
    // The ladder that the player is on. Once all are completed, it is their number.
    const PersistentInt currentLevel{key + "_Lobby_ObjectiveOffer_currentLevel"};
    const PersistentInt currentScore{key + "_Lobby_ObjectiveOffer_currentScore"};
    const OpenPayments packageInPayment{key + "_Lobby_ObjectiveOffer_packageInPayment"};
    const std::string previousScoreKey{key + "_Lobby_ObjectiveOffer_previousScore"};  // when the lobby last opened
    const std::string startedKey{key + "_Lobby_ObjectiveOffer_started"};
    const std::string isConvertedKey{key + "_Lobby_ObjectiveOffer_isConverted"};
    const std::string isIntroShownKey{key + "_Intro_ObjectiveOffer_isIntroShown"};
    const PersistentBool isFinishShown{key + "_Finish_ObjectiveOffer_isFinishShown"};
    const PersistentInt currentCoins{key + "_RamboLobby_ObjectiveOffer_currentCoins"};  // that thieves have dropped
};

}  // namespace Rambo
