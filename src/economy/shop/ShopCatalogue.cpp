/*
 * Rebuilds the shop's categories from the server's document, on construction and again whenever
 * that document changes. The cohort's changes go in first, then the packages are moved into shared
 * ones, and prices are asked for last, when all packages are in place.
 */
#include "economy/shop/ShopCatalogue.h"

#include "economy/shop/ShopCenteralConfig.h"
#include "kit/ValueType.h"

namespace {

// Moves the packages out, so the list passed in must not be read afterwards.
template <class T>
std::vector<std::shared_ptr<T>> Shared(std::vector<T>& packages) {
    std::vector<std::shared_ptr<T>> shared;
    for (T& package : packages) shared.push_back(std::make_shared<T>(std::move(package)));
    return shared;
}

}  // namespace

ShopCatalogue::ShopCatalogue(BrisquelShopCenter& shopCenter) : shop(shopCenter) { Load(); }

void ShopCatalogue::Load() {
    auto config = ServerConfig::Block<ShopCenteralConfig>("shopCenteralConfig");
    if (const auto cohort = ServerConfig::CohortBlock<ShopCenteralCohortConfig>("shopCenteralCohortConfig"))
        cohort->Configure(config);
    auto& [firstOffer, repeatingOffers] = config.dynamicSpecialOfferPackages;
    shop.ReplacePackages(ShopCategories::Bundles, Shared(config.mainShopPackages.bundlePackages));
    shop.ReplacePackages(ShopCategories::Coins, Shared(config.mainShopPackages.coinPacakges));
    shop.ReplacePackages(ShopCategories::Keys, Shared(config.keyShopPackages));
    shop.ReplacePackages(ShopCategories::PiggyBank, Shared(config.piggyBankPackages));
    shop.ReplacePackages(ShopCategories::RepeatingOffers, Shared(repeatingOffers));
    // Emptied even if no first offer follows, as the former one would otherwise stay on sale.
    shop.RemovePackagesIn(ShopCategories::FirstOffer);
    if (firstOffer)
        shop.AddPackage(ShopCategories::FirstOffer,
                        std::make_shared<DynamicSpecialOfferPackage>(std::move(*firstOffer)));
    shop.QueryPrices({}, {});
}
