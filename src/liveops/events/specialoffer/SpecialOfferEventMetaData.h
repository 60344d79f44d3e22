/*
 * Holds the data of a special offer: its title, who may join, what is sold, and the templates for
 * its button and its popup. The controller reads it and does not change it.
 */
#pragma once

#include "economy/shop/ShopPackages.h"
#include "foundation/base/LanguageBasedValue.h"
#include "foundation/platform/ResourceAssets.h"
#include "liveops/core/BrisquelEventMetaData.h"

namespace SpecialOffer {

// A template that came with the game, or else one that has to be downloaded.
struct BrisquelAssetReference {
    std::string Path() const;
    void Describe(Fields& field);

    EventAssetReference fetchableAssetReference;
    ResourceSceneNodeAsset resourcesAssetReference;
};

struct SpecialOfferEventPackage : MultiRewardHardCurrencyPackageV2 {
    void Describe(Fields& field);

    // By default a package is sold once. If true, the stored mark of an earlier purchase no longer
    // stops the next one.
    bool canPurchaseMultipleTime = false;
};

struct SpecialOfferEventMetaData : BrisquelEventMetaData {
    struct RangeData {
        void Describe(Fields& field);

        int start = 0;  // both ends are included
        int end = 0;
    };
    struct JoinConditionsData {
        void Describe(Fields& field);

        int minLevel = 0;
        // Left at its defaults, the range runs from 0 to 0 and admits only a player with exactly 0
        // coins.
        RangeData coinRange;
    };

    bool InternalCanJoin() const override;
    void Describe(Fields& field) override;

    LanguageBasedString eventTitle;
    JoinConditionsData joinConditions;
    // Must not be empty, or the controller's constructor throws.
    std::vector<SpecialOfferEventPackage> packages;
    BrisquelAssetReference menuIconAssetReference;
    BrisquelAssetReference shopPopupAssetReference;
};

}  // namespace SpecialOffer
