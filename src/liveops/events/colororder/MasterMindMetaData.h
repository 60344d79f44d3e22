#pragma once

#include <vector>

#include "economy/shop/HardCurrencyPackage.h"
#include "liveops/events/common/minigame/LevelSupply.h"
#include "liveops/events/common/minigame/MiniGameMetaData.h"

namespace ColorOrder {

struct MasterMindLevel {
    int pins = 0;  // in each row, each of another colour
    MiniGameRewardContainer reward;

    void Describe(Fields& field);
};

struct MasterMindPinRewardsData : SupplyByDifficulty {
    void Describe(Fields& field);
};

struct MasterMindShopPackage : HardCurrencyPackage {
    // Adds its pins to the run of the event that sold it, even if that run is over.
    void Apply() override;
    void Describe(Fields& field);

    int pins = 0;
    std::string soldBy;   // the event's id; this and the next are not part of the data
    int defaultPins = 0;  // what a player begins with
};

struct MasterMindMetaData : MiniGameMetaData {
    void Describe(Fields& field) override;
    void CheckLevels() const;  // throws when they cannot be played

    int defaultPins = 0;    // to begin with
    int noPinOpenShop = 0;  // after this many taps in a row without a pin, the next one opens the shop
    MasterMindPinRewardsData pinRewards;
    std::vector<MasterMindLevel> levels;
    std::vector<MasterMindShopPackage> shopPackages;
};

}  // namespace ColorOrder
