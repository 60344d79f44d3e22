/*
 * Ties the server's wardrobe data to its members by key. The descriptions nest: the block holds
 * configurations, and each configuration holds the clothes it offers. The keys are separate
 * strings, so renaming a member does not change them.
 */
#include "map/wardrobe/WardrobeServerConfigData.h"

#include "kit/ValueType.h"

void WardrobeServerConfigData::AvailableSkin::Describe(Fields& field) {
    field("skinID", skinID);
    field("isComingSoon", isComingSoon);
    field("shopPackage", shopPackage);
    field("coinCost", coinCost);
}

void WardrobeServerConfigData::WardrobeConfig::Describe(Fields& field) {
    field("minBundleVersion", minBundleVersion);
    field("maxBundleVersion", maxBundleVersion);
    field("minLevelRequired", minLevelRequired);
    field("characters", characters);
    field("availableSkin", availableSkin);
}

void WardrobeServerConfigData::Describe(Fields& field) { field("wardrobeConfigs", wardrobeConfigs); }
