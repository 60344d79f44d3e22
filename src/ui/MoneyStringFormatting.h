#pragma once

#include <string>
#include <string_view>

class Money;

namespace MoneyStringFormatting {

// The text of a price on a button. Rials are shown as tomans.
std::string FormatMoneyToString(const Money& money);
// "NA" for an unknown currency.
std::string_view GetCurrencySymbol(std::string_view isoCurrencyCode);

}  // namespace MoneyStringFormatting
