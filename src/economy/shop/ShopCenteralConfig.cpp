/*
 * Applies a cohort's changes to the shop's configuration and lists the stored fields of both. Each
 * modifier names a package by its identifier, and the list it stands in decides how much it may
 * change: everything for bundles and special offers, all but the rewards for coin packages, and
 * the SKU alone for keys and the piggy bank. The changes are made in place, through pointers into
 * the configuration.
 */
#include "economy/shop/ShopCenteralConfig.h"

#include <algorithm>

#include "economy/shop/ShopLogTag.h"
#include "kit/ValueType.h"

namespace {

// An empty SKU marks a free package, but here it means "no change", so a modifier cannot make a
// paid package free.
void ChangeSku(HardCurrencyPackage& package, const PackageModifier& modifier) {
    if (!modifier.skuModifier.newSKU.empty()) package.sku = modifier.skuModifier.newSKU;
}

// Once shouldApply is set, discount and tag are both replaced, even by empty values. That is how a
// cohort can lose a discount that everybody else has.
void ChangeSkuAndDiscount(HardCurrencyPackage& package, const PackageModifier& modifier) {
    ChangeSku(package, modifier);
    if (!modifier.discountModifier.shouldApply) return;
    package.discountInfo = modifier.discountModifier.newDiscount;
    package.tag = modifier.discountModifier.newTag;
}

// A filled reward list replaces the package's own as a whole; the two are not merged.
void ChangeAll(MultiRewardHardCurrencyPackage& package, const PackageModifier& modifier) {
    ChangeSkuAndDiscount(package, modifier);
    const RewardList& rewards = modifier.rewardsModifier.rewards.Collection();
    if (!rewards.empty()) package.OverrideRewards(rewards);
}

// The pointers hold only as long as the vector is neither resized nor destroyed.
template <class T>
std::vector<T*> PointersTo(std::vector<T>& packages) {
    std::vector<T*> pointers;
    for (T& package : packages) pointers.push_back(&package);
    return pointers;
}

// Modifiers run in their order, so if two name the same package, the later one wins where both set
// a value. If packages share an identifier, only the first is changed. An unknown identifier is
// logged, and the remaining modifiers still run.
template <class T, class Change>
void ApplyEach(const std::vector<PackageModifier>& modifiers, const std::vector<T*>& packages, Change change) {
    for (const PackageModifier& modifier : modifiers) {
        const auto found =
            std::ranges::find(packages, modifier.packageIdentifier,
                              [](const T* package) -> const std::string& { return package->identifier; });
        if (found != packages.end())
            change(**found, modifier);
        else
            DebugPro::LogError<ShopLogTag>("[Shop Cohort Config] Couldn't find package with identifier " +
                                           modifier.packageIdentifier);
    }
}

}  // namespace

void ShopCenteralCohortConfig::Configure(ShopCenteralConfig& config) const {
    auto& [firstOffer, repeatingOffers] = config.dynamicSpecialOfferPackages;
    std::vector<DynamicSpecialOfferPackage*> offers = PointersTo(repeatingOffers);
    // The first offer is kept apart from the repeating ones but shares their modifiers. It is put
    // in front, so it is found first.
    if (firstOffer) offers.insert(offers.begin(), &*firstOffer);

    ApplyEach(mainShopBundlePackageModifiers, PointersTo(config.mainShopPackages.bundlePackages), ChangeAll);
    ApplyEach(mainShopCoinPackageModifiers, PointersTo(config.mainShopPackages.coinPacakges), ChangeSkuAndDiscount);
    ApplyEach(dynamicSpecialOfferPackageModifiers, offers, ChangeAll);
    ApplyEach(keyShopPackageModifiers, PointersTo(config.keyShopPackages), ChangeSku);
    ApplyEach(piggyBankPackageModifiers, PointersTo(config.piggyBankPackages), ChangeSku);
}

void ShopCenteralConfig::MainShopPackages::Describe(Fields& field) {
    field("bundlePackages", bundlePackages);
    field("coinPacakges", coinPacakges);
}

void ShopCenteralConfig::DynamicSpecialOfferPackages::Describe(Fields& field) {
    field("firstTimePackage", firstTimePackage);
    field("repeatingOffers", repeatingOffers);
}

void ShopCenteralConfig::Describe(Fields& field) {
    field("mainShopPackages", mainShopPackages);
    field("keyShopPackages", keyShopPackages);
    field("piggyBankPackages", piggyBankPackages);
    field("dynamicSpecialOfferPackages", dynamicSpecialOfferPackages);
}

void PackageModifier::Sku::Describe(Fields& field) { field("newSKU", newSKU); }

void PackageModifier::Discount::Describe(Fields& field) {
    field("shouldApply", shouldApply);
    field("newDiscount", newDiscount);
    field("newTag", newTag);
}

void PackageModifier::Rewards::Describe(Fields& field) { field("rewards", rewards); }

void PackageModifier::Describe(Fields& field) {
    field("packageIdentifier", packageIdentifier);
    field("skuModifier", skuModifier);
    field("discountModifier", discountModifier);
    field("rewardsModifier", rewardsModifier);
}

void ShopCenteralCohortConfig::Describe(Fields& field) {
    field("mainShopBundlePackageModifiers", mainShopBundlePackageModifiers);
    field("mainShopCoinPackageModifiers", mainShopCoinPackageModifiers);
    field("dynamicSpecialOfferPackageModifiers", dynamicSpecialOfferPackageModifiers);
    field("keyShopPackageModifiers", keyShopPackageModifiers);
    field("piggyBankPackageModifiers", piggyBankPackageModifiers);
}
