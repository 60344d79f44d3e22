#pragma once

#include <string>

#include "foundation/base/Money.h"
#include "kit/Describe.h"

// A price as it is authored.
struct MoneyData {
    double amount = 0;
    std::string currencyCode;

    void Describe(Fields& field);
    Money ToMoney() const { return Money(Decimal::FromDouble(amount), currencyCode); }
};
