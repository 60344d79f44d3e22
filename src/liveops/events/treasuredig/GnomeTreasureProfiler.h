#pragma once

#include <vector>

#include "foundation/base/PersistentTypes.h"
#include "liveops/events/treasuredig/GnomeTreasureEventMetaData.h"

namespace TreasureDig {

// What the player has dug out, and how many pickaxes he has left.
struct GnomeTreasureStorageData {
    void Describe(Fields& field);

    bool IsVariantSelected = false;
    int SelectedVariantIndex = 0;
    int CurrentStepIndex = 0;  // after the last one, everything is dug out
    int PickaxeCount = 0;
    std::vector<int> BrokenTileIndices = {};  // of this step, in the order in which they broke
    std::vector<int> RetrievedGemIds = {};
};

// What is stored for a run of the event.
struct GnomeTreasureProfiler {
    explicit GnomeTreasureProfiler(const GnomeTreasureEventMetaData& data)
        : key("GnomeTreasureEventRoot" + data.GetId()), id(data.GetId()) {}

    const std::string key;
    const std::string id;
    const PersistentRecord<GnomeTreasureStorageData> state{key};
    const PersistentBool hasOpenedLobbyBefore{key + "GnomeTreasureLobby_Has_Opened_Lobby_Before"};
    const PersistentBool isLeavingWarningShown{key + "GnomeTreasureLobby_Is_Final_Last_Chance_Shown"};
    // The player has left the lobby for good after his last chance.
    const PersistentBool isLastChanceShown{"T_" + id + "_Is_Last_Chance_Shown"};
    const PersistentBool isTutorialShown{"GnomeTreasureEventRootGnomeTreasureLobby_Is_Tutorial_Shown"};  // in any dig
};

}  // namespace TreasureDig
