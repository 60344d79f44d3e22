#pragma once

#include <string>
#include <string_view>

class Money;

namespace MoneyStringFormatting {

// As prices stand on buttons; rials are shown as tomans.
std::string FormatMoneyToString(const Money& money);
// "NA" for a currency that nobody uses.
std::string_view GetCurrencySymbol(std::string_view isoCurrencyCode);

}  // namespace MoneyStringFormatting
