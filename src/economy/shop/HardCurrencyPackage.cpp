#include "economy/shop/HardCurrencyPackage.h"

#include "kit/ValueType.h"

void DiscountInfo::Describe(Fields& field) {
    field("hasDiscount", hasDiscount);
    field("beforeDiscountSku", beforeDiscountSku);
}

void HardCurrencyPackage::Describe(Fields& field) {
    field("identifier", identifier);
    field("sku", sku);
    field("discountInfo", discountInfo);
    field("title", title);
    field("tag", tag);
    field("iconIndex", iconIndex);
}
