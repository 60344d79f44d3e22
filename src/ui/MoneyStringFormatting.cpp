#include "ui/MoneyStringFormatting.h"

#include <algorithm>
#include <fmt/format.h>
#include <iterator>

#include "foundation/base/Money.h"
#include "kit/Numbers.h"

namespace {

struct Currency {
    std::string_view code, symbol;
};
constexpr Currency currencies[] = {
    {"AED", "د.إ.‏"}, {"AUD", "$"},   {"BRL", "R$"},   {"CAD", "$"},  {"CHF", "CHF"}, {"CNY", "¥"},
    {"CZK", "Kč"},        {"DKK", "kr."}, {"EUR", "€"},    {"GBP", "£"},  {"HUF", "Ft"},  {"IDR", "Rp"},
    {"ILS", "₪"},         {"INR", "₹"},   {"IRR", "ریال"}, {"JPY", "￥"}, {"KRW", "₩"},   {"MXN", "$"},
    {"MYR", "RM"},        {"NOK", "kr"},  {"PHP", "₱"},    {"PLN", "zł"}, {"RUB", "₽"},   {"SAR", "ر.س.‏"},
    {"SEK", "kr"},        {"THB", "฿"},   {"TRY", "₺"},    {"UAH", "₴"},  {"USD", "$"},   {"VND", "₫"},
    {"ZAR", "R"},
};

}  // namespace

std::string MoneyStringFormatting::FormatMoneyToString(const Money& money) {
    const std::string& code = money.CurrencyCode();
    if (code == "IRR") return GroupedText(money.Amount().ToDouble() / 10) + " تومان";
    const std::string amount = money.Amount().ToText();
    if (code == "USD" || code == "EUR") return fmt::format("{}{} ", GetCurrencySymbol(code), amount);
    return fmt::format("{} {}", amount, code == "TRY" ? "TL" : code);
}

std::string_view MoneyStringFormatting::GetCurrencySymbol(std::string_view isoCurrencyCode) {
    const auto found = std::ranges::find(currencies, isoCurrencyCode, &Currency::code);
    return found == std::end(currencies) ? "NA" : found->symbol;
}
