#pragma once

#include "economy/shop/PurchaseHandler.h"
#include "foundation/base/LanguageBasedValue.h"
#include "foundation/base/Money.h"

// A former price, shown struck out beside the new one.
struct DiscountInfo {
    void Describe(Fields& field);

    bool hasDiscount = false;
    std::string beforeDiscountSku;  // the SKU that costs the former price
    Money beforeDiscountPrice = MoneyUtilities::InvalidMoney();
};

// A package that costs money. Live events and other shops derive their own from it.
class HardCurrencyPackage : public ShopPackage {
  public:
    bool IsFree() const { return sku.empty(); }
    // A package that the store does not know is not offered.
    bool IsForSale() const { return IsFree() || MoneyUtilities::IsValid(price); }
    std::string SkuInCamelCase() const;  // "coin_pack_1" as "CoinPack1"; one without "_" stays as it is
    void Describe(Fields& field);

    std::string identifier;
    std::string sku;  // by which the store knows it
    DiscountInfo discountInfo;
    LanguageBasedString title;
    LanguageBasedString tag;  // a short word on a ribbon, or none
    int iconIndex = 0;
    Money price = MoneyUtilities::InvalidMoney();  // the shop centre fills it in once the store has told it
};
