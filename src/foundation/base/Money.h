#pragma once

#include <string>

#include "foundation/base/Decimal.h"

// A price. Two are equal when their amounts and their currencies are.
class Money {
  public:
    Money(Decimal amount, std::string currencyCode);

    const Decimal& Amount() const { return amount; }
    const std::string& CurrencyCode() const { return currencyCode; }

    friend bool operator==(const Money&, const Money&) = default;

  private:
    Decimal amount;
    std::string currencyCode;
};

namespace MoneyUtilities {

// Stands for an unknown price: an amount of 0 in the currency "NA".
const Money& InvalidMoney();
bool IsValid(const Money& money);

}  // namespace MoneyUtilities
