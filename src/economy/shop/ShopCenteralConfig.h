#pragma once

#include <optional>

#include "economy/shop/ShopPackages.h"

// Everything that is on sale for money, from the server.
struct ShopCenteralConfig {
    struct MainShopPackages {
        void Describe(Fields& field);

        std::vector<ShopBundlePackage> bundlePackages;
        std::vector<ShopCoinPackage> coinPacakges;
    };
    struct DynamicSpecialOfferPackages {
        void Describe(Fields& field);

        std::optional<DynamicSpecialOfferPackage> firstTimePackage;
        std::vector<DynamicSpecialOfferPackage> repeatingOffers;
    };
    void Describe(Fields& field);

    MainShopPackages mainShopPackages;
    std::vector<KeyShopPackage> keyShopPackages;
    std::vector<PiggyBankPackage> piggyBankPackages;  // one for each level of the bank
    DynamicSpecialOfferPackages dynamicSpecialOfferPackages;
};

// Changes one package for the players of a cohort. What is left empty stays as it is for everybody.
struct PackageModifier {
    struct Sku {
        void Describe(Fields& field);

        std::string newSKU;
    };
    struct Discount {
        void Describe(Fields& field);

        bool shouldApply = false;
        DiscountInfo newDiscount;
        LanguageBasedString newTag;
    };
    struct Rewards {
        void Describe(Fields& field);

        PolymorphicSerializableCollection<Reward> rewards;
    };
    void Describe(Fields& field);

    std::string packageIdentifier;
    Sku skuModifier;
    Discount discountModifier;
    Rewards rewardsModifier;
};

struct ShopCenteralCohortConfig {
    void Describe(Fields& field);
    void Configure(ShopCenteralConfig& config) const;

    std::vector<PackageModifier> mainShopBundlePackageModifiers;
    std::vector<PackageModifier> mainShopCoinPackageModifiers;
    std::vector<PackageModifier> dynamicSpecialOfferPackageModifiers;
    std::vector<PackageModifier> keyShopPackageModifiers;
    std::vector<PackageModifier> piggyBankPackageModifiers;
};

// The names of the shop centre's categories.
namespace ShopCategories {

constexpr std::string_view Coins = "MainShopCoin";
constexpr std::string_view Bundles = "MainShopBundle";
constexpr std::string_view Keys = "KeyShop";
constexpr std::string_view PiggyBank = "PiggyBankShop";
constexpr std::string_view FirstOffer = "DynamicSpecialOffer_FirstOffer_Category";
constexpr std::string_view RepeatingOffers = "DynamicSpecialOffer_RepeatingOffer_Category";

}  // namespace ShopCategories
