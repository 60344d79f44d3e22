#pragma once

#include <string>

class Money;

inline constexpr int RialsPerDollar = 10000;  // for reports, whatever the market's rate

// What a purchase brought in, as it is reported.
struct Revenue {
    float revenue = 0;
    std::string currency;

    int Cents() const;  // whole ones
};
Revenue ExtractRevenueAndCurrency(const Money& price);  // rials are reported as dollars
