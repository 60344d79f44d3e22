/*
 * Maps the event's settings to named fields, checks the levels, and adds bought pins to the stored
 * puzzle. Reading the fields does not check them: CheckLevels is a separate call. A package's
 * `soldBy` and `defaultPins` are not among its fields, so they have to be set before Apply, which
 * uses them to find the record and as the pins to start from.
 */
#include "liveops/events/colororder/MasterMindMetaData.h"

#include <algorithm>
#include <stdexcept>

#include "economy/Counts.h"
#include "kit/ValueType.h"
#include "liveops/events/colororder/MasterMindStorageData.h"

namespace ColorOrder {

void MasterMindMetaData::CheckLevels() const {
    constexpr int ColorCount = 7;
    const auto isSound = [](const MasterMindLevel& level) { return level.pins >= 1 && level.pins <= ColorCount; };
    // No colour appears twice in a row, so 7 colours allow 7 pins at most. The empty list needs
    // its own test, as all_of is true for it.
    if (levels.empty() || !std::ranges::all_of(levels, isSound))
        throw std::invalid_argument("field 'levels' must contain levels with 1 to 7 pins");
}

void MasterMindMetaData::Describe(Fields& field) {
    MiniGameMetaData::Describe(field);
    field("defaultPins", defaultPins);
    field("noPinOpenShop", noPinOpenShop);
    field("pinRewards", pinRewards);
    field("levels", levels);
    field("shopPackages", shopPackages);
}

void MasterMindLevel::Describe(Fields& field) {
    field("pins", pins);
    field("reward", reward);
}

void MasterMindPinRewardsData::Describe(Fields& field) {
    field("normal", normal);
    field("hard", hard);
    field("veryHard", veryHard);
    field("challenge", challenge);
}

// The player may have placed pins while paying, so this reads the stored puzzle anew.
void MasterMindShopPackage::Apply() {
    const PersistentRecord<MasterMindStorageData> stored(soldBy);
    MasterMindStorageData puzzle = stored.Get({.pins = defaultPins});
    puzzle.pins = AddClamped(puzzle.pins, std::max(pins, 0));  // a purchase never takes pins away
    stored.Set(puzzle);
}

void MasterMindShopPackage::Describe(Fields& field) {
    HardCurrencyPackage::Describe(field);
    field("pins", pins);
}

}  // namespace ColorOrder
