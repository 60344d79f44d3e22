/*
 * Lists the stored fields of money packages and their discounts, leaving out the prices, which
 * come from the store, and turns a SKU into its camel-case form.
 */
#include "economy/shop/HardCurrencyPackage.h"

#include "foundation/base/StringExtension.h"
#include "kit/Text.h"
#include "kit/ValueType.h"

void DiscountInfo::Describe(Fields& field) {
    field("hasDiscount", hasDiscount);
    field("beforeDiscountSku", beforeDiscountSku);
}

std::string HardCurrencyPackage::SkuInCamelCase() const {
    if (sku.find('_') == std::string::npos) return sku;
    std::string joined;
    // Lowered first, so that "COIN_pack" and "coin_pack" both give "CoinPack".
    for (const std::string& piece : Split(sku, "_")) joined += StringExtension::FirstCharToUpper(Lowered(piece));
    return joined;
}

void HardCurrencyPackage::Describe(Fields& field) {
    field("identifier", identifier);
    field("sku", sku);
    field("discountInfo", discountInfo);
    field("title", title);
    field("tag", tag);
    field("iconIndex", iconIndex);
}
