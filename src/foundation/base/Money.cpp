#include "foundation/base/Money.h"

#include <utility>

Money::Money(Decimal amount, std::string currencyCode) : amount(amount), currencyCode(std::move(currencyCode)) {}

const Money& MoneyUtilities::InvalidMoney() {
    static const Money invalid(0, "NA");
    return invalid;
}

bool MoneyUtilities::IsValid(const Money& money) { return money != InvalidMoney(); }
