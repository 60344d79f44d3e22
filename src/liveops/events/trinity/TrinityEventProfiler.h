#pragma once

#include "economy/shop/OpenPayments.h"
#include "foundation/base/PersistentTypes.h"
#include "liveops/events/trinity/TrinityEventMetaData.h"

namespace Trinity {

// What is stored for the event, under its id.
struct TrinityEventProfiler {
    explicit TrinityEventProfiler(const TrinityEventMetaData& data) : key("Trinity_" + data.GetId()) {}

    const std::string key;
    const PersistentInt boughtSteps{key + "_Trinity_Last_Purchasable_Package_Index"};
    const PersistentInt playedStories{key + "_Trinity_Last_Scenario_Played_Step_Index"};  // never more than were bought

    const OpenPayments inPayment{key + "_Trinity_InPayment"};

    // As it was when the event began for the player.
    const PersistentBool isConverted{key + "_Trinity_Is_Converted_User"};
    const PersistentInt initialMapItemState{key + "_Trinity_Initial_MapItem_State_Index"};  // -1: never changed
    const PersistentBool isInitialized{key + "_Trinity_Is_Initialized"};

    const PersistentBool isIntroShown{key + "_Is_Intro_Shown"};
    const PersistentBool isTutorialShown{key + "_Is_Tutorial_Showed"};
};

}  // namespace Trinity
