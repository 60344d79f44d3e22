#include "analytics/Revenue.h"

#include <cmath>

#include "foundation/base/Money.h"

// As a float, 4.99 is slightly less than that, so a little is added before rounding down.
int Revenue::Cents() const { return static_cast<int>(std::floor(double(revenue) * 100 + 0.01)); }

Revenue ExtractRevenueAndCurrency(const Money& price) {
    const auto amount = static_cast<float>(price.Amount().ToDouble());
    if (price.CurrencyCode() == "IRR") return {amount / RialsPerDollar, "USD"};
    return {amount, price.CurrencyCode()};
}
