#pragma once

#include <memory>
#include <string>
#include <vector>

#include "economy/shop/HardCurrencyPackage.h"
#include "foundation/base/ComponentSystem.h"
#include "map/people/CharacterName.h"
#include "runtime/templates/Template.h"

// Clothes that are sold for money. The package itself is empty, as the clothes are added to the order as a reward.
struct WardrobeShopPackage : HardCurrencyPackage {
    void Apply() override {}
};

// What the wardrobe sells, and to which players, from the server.
struct WardrobeServerConfigData {
    struct AvailableSkin {
        std::string skinID;
        bool isComingSoon = false;
        WardrobeShopPackage shopPackage;  // for money, if it has an SKU
        int coinCost = 0;                 // otherwise for coins

        void Describe(Fields& field);
    };
    struct WardrobeConfig {
        int minBundleVersion = 0;  // the game's versions that it is for
        int maxBundleVersion = 0;
        int minLevelRequired = 0;  // counted from 1
        std::vector<CharacterName> characters;
        std::vector<AvailableSkin> availableSkin;

        bool IsFor(int version) const { return minBundleVersion <= version && version <= maxBundleVersion; }
        void Describe(Fields& field);
    };
    std::vector<WardrobeConfig> wardrobeConfigs;

    void Describe(Fields& field);
};

// How the wardrobe offers clothes.
struct WardrobeSkinComponent : Component {
    WardrobeSkinComponent(bool isComingSoon, std::shared_ptr<WardrobeShopPackage> shopPackage, int coinCost)
        : IsComingSoon(isComingSoon), ShopPackage(std::move(shopPackage)), CoinCost(coinCost) {}

    bool IsForMoney() const { return !ShopPackage->IsFree(); }
    bool IsForCoins() const { return !IsForMoney() && CoinCost > 0; }

    const bool IsComingSoon;
    const std::shared_ptr<WardrobeShopPackage> ShopPackage;
    const int CoinCost;
};

// For clothes of another feature. Their card is that feature's own template, with a WardrobeSkinElement.
struct WardrobeAssetComponent : Component {
    explicit WardrobeAssetComponent(std::string resourcePath) : resourcePath(std::move(resourcePath)) {}

    Ptr<const Template> WardrobeSkinElementAsset() const { return Template::Find(resourcePath); }

    const std::string resourcePath;
};
