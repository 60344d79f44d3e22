#include "analytics/Revenue.h"

#include "foundation/base/Money.h"

Revenue ExtractRevenueAndCurrency(const Money& price) {
    const auto amount = static_cast<float>(price.Amount().ToDouble());
    if (price.CurrencyCode() == "IRR") return {amount / 10000, "USD"};
    return {amount, price.CurrencyCode()};
}
