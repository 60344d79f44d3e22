/*
 * Pairs each field of the season's data with the name under which it is described, and registers
 * the two golden ticket packages by name. The description is a tree: the season's record lists its
 * nested records, and those list their own fields through their own Describe. A field that is
 * missing from its Describe stays out of that tree, so a new member needs a line here too. Look
 * then turns the kind of season into the folder of its templates.
 */
#include "liveops/events/seasonpass/SeasonPassEventMetaData.h"

#include "kit/Type.h"
#include "kit/ValueType.h"

namespace SeasonPass {

// Analytics use these names to tell which ticket was bought.
const Named<SeasonPassSimpleGoldenTicketShopPackage, HardCurrencyPackage> namedSimple(
    "SeasonPassSimpleGoldenTicketShopPackage");
const Named<SeasonPassExtraGoldenTicketShopPackage, HardCurrencyPackage> namedExtra(
    "SeasonPassExtraGoldenTicketShopPackage");

void SeasonPassStepRewardsData::Describe(Fields& field) {
    field("freeRewardBundle", freeRewardBundle);
    field("premiumRewardBundle", premiumRewardBundle);
}

void SeasonPassStepData::Describe(Fields& field) {
    field("neededBadgeCount", neededBadgeCount);
    field("rewards", rewards);
}

void SeasonPassFinalStepRewardsData::Describe(Fields& field) {
    field("neededBadgeCount", neededBadgeCount);
    field("rewardBundle", rewardBundle);
}

void SeasonPassFinalPrizeData::Describe(Fields& field) { field("steps", steps); }

void SeasonPassStepScenarioData::Describe(Fields& field) {
    field("rewardScenario", rewardScenario);
    field("type", type);
    field("stepIndex", stepIndex);
}

// The base call comes first and brings in what every hard currency package has. The simple ticket
// adds no fields of its own, so it needs no such method.
void SeasonPassExtraGoldenTicketShopPackage::Describe(Fields& field) {
    HardCurrencyPackage::Describe(field);
    field("mininumStepForShowingToUser", mininumStepForShowingToUser);
    field("maximumStepForShowingToUser", maximumStepForShowingToUser);
    field("maximumRemainigDaysForShowingToUser", maximumRemainigDaysForShowingToUser);
    field("stepsCountAwarded", stepsCountAwarded);
}

void SeasonPassSpecialOfferShopPackage::Describe(Fields& field) {
    HardCurrencyPackage::Describe(field);
    field("badgeCountAwarded", badgeCountAwarded);
    field("bundleIcon", bundleIcon);
}

// Offers are nested twice: the season holds a list of groups, and each group holds its own list of
// packages.
void SeasonPassSpecialOfferPackages::Describe(Fields& field) { field("packages", packages); }

void SeasonPassSpecialOffersData::Describe(Fields& field) {
    field("cycleDurationInDays", cycleDurationInDays);
    field("durationInHours", durationInHours);
    field("offers", offers);
}

void SeasonPassGoldenTicketPurchasingOfferData::Describe(Fields& field) {
    field("isActive", isActive);
    field("minStepRequired", minStepRequired);
}

void SeasonPassGameplaySystemData::Describe(Fields& field) {
    // The kinds stay plain text here. SeasonPassGameplayHandler looks them up when it adds the
    // bonus to a level, so a wrong name shows up only then, as a logged error and a rocket.
    field("bonusExplosiveTilesTypesToCreateWithEachRainbowCreation",
          bonusExplosiveTilesTypesToCreateWithEachRainbowCreation);
}

// SeasonPassExtraLifeHandler gets this number when the season is built. A value that is not above
// the player's present capacity changes nothing.
void SeasonPassExtraLifeData::Describe(Fields& field) { field("targetLifeCapacity", targetLifeCapacity); }

void SeasonPassStatisticsConditionData::Describe(Fields& field) {
    field("whenAllPremiumRewardsPassed", whenAllPremiumRewardsPassed);
}

void SeasonPassEventMetaData::Describe(Fields& field) {
    BrisquelEventMetaData::Describe(field);
    field("seasonPassType", seasonPassType);
    field("statisticsCondition", statisticsCondition);
    field("socialLink", socialLink);
    field("giftCode", giftCode);
    field("seasonPassTitle", seasonPassTitle);
    field("badgeEarningFormula", badgeEarningFormula);
    field("goldenTicketPurchasingOfferData", goldenTicketPurchasingOfferData);
    field("specialOffers", specialOffers);
    field("simpleGoldenTicketShopPackage", simpleGoldenTicketShopPackage);
    field("extraGoldenTicketShopPackage", extraGoldenTicketShopPackage);
    field("gameplaySystem", gameplaySystem);
    field("extraLife", extraLife);
    field("steps", steps);
    field("finalPrize", finalPrize);
    field("stepScenarios", stepScenarios);
    field("firstStageShopPackagesToShow", firstStageShopPackagesToShow);
    field("introScenario", introScenario);
}

std::string SeasonPassEventMetaData::Look(std::string_view name) const {
    // Every kind but Mini uses the ordinary folder. For example, "RainbowMeter" becomes
    // "liveops/miniseasonpass/RainbowMeter" in a mini season and "liveops/seasonpass/RainbowMeter"
    // otherwise, so both folders need a template of the same name.
    const std::string folder =
        seasonPassType == SeasonPassType::Mini ? "liveops/miniseasonpass/" : "liveops/seasonpass/";
    return folder + std::string(name);
}

}  // namespace SeasonPass
