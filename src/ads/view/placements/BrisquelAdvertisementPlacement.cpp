/*
 * Limits how often an advert's place is offered in one UTC day, and applies its effect when it is
 * used. IsOffered joins the daily limit and the unlocked level with IsConditionSatisfied; Execute
 * counts the use and calls Apply. The count means something only beside the stored time of the
 * last play.
 */
#include "ads/view/placements/BrisquelAdvertisementPlacement.h"

#include "economy/GameProfiler.h"
#include "foundation/base/DeviceClock.h"
#include "foundation/base/KeyValueStore.h"
#include "kit/ValueType.h"

void AdPlacementConfig::Describe(Fields& field) {
    field("maxPlaysInDay", maxPlaysInDay);
    field("availabilityLevel", availabilityLevel);
}

// `name` must be declared before the two stored values, which build their keys from it.
BrisquelAdvertisementPlacement::BrisquelAdvertisementPlacement(std::string_view name,
                                                               AdvertisementPlacementType advertisementType,
                                                               page_names page, const AdPlacementConfig& config)
    : name(name),
      advertisementType(advertisementType),
      page(page),
      config(config),
      totalPlaysToday(this->name + "_TotalPlays"),
      lastPlayedTime(this->name + "_LastPlayedTime") {}

bool BrisquelAdvertisementPlacement::IsOffered() const {
    return FORCE_ALL_PLACEMENTS_TO_ALWAYS_AVAILABLE_DEBUG_MODE ||
           (AreGeneralConditionsSatisfied() && IsConditionSatisfied());
}

bool BrisquelAdvertisementPlacement::AreGeneralConditionsSatisfied() const {
    // A maximum below 1 switches the place off.
    return config.maxPlaysInDay >= 1 && Profile().LastUnlockedLevel() >= config.availabilityLevel &&
           (IsAnotherDay() || totalPlaysToday.Get() < config.maxPlaysInDay);
}

// An earlier day counts, too: the clock may have been ahead.
bool BrisquelAdvertisementPlacement::IsAnotherDay() const {
    return DateTime::FromFileTime(lastPlayedTime.Get()).Date() != UtcNow().Date();
}

void BrisquelAdvertisementPlacement::Execute(const Argument& argument) {
    KeyValues().Together([&] {
        // Nothing resets the count at midnight. The first use on another day replaces it, so
        // yesterday's 5 becomes 1, not 6.
        Store(IsAnotherDay() ? 1 : totalPlaysToday.Get() + 1);
        Apply(argument);
    });
}

void BrisquelAdvertisementPlacement::Store(int plays) const {
    totalPlaysToday.Set(plays);
    lastPlayedTime.Set(UtcNow().FileTime());
}

void BrisquelAdvertisementPlacement::ResetConditions_Debug() const { Store(0); }
