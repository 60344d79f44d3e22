#include "foundation/base/Decimal.h"

#include <algorithm>
#include <cmath>
#include <fmt/format.h>
#include <stdexcept>

#include "kit/Numbers.h"
#include "kit/Text.h"

Decimal::Decimal(std::int64_t digits, int places) : digits(digits), places(places) {
    if (places < 0) throw std::invalid_argument("A decimal cannot have a negative number of places");
}

Decimal Decimal::FromDouble(double value) {
    if (!(std::abs(value) < 0x1p63)) throw std::out_of_range(fmt::format("{} is too large for a decimal", value));
    // A double holds 15 decimal digits. Those that are not needed before the point go behind it.
    const int whole = value == 0 ? 1 : static_cast<int>(std::floor(std::log10(std::abs(value)))) + 1;
    const int places = std::clamp(15 - whole, 0, 18);
    std::string text = fmt::format("{:.{}f}", value, places);
    if (places > 0) text.erase(text.find_last_not_of('0') + 1);
    const std::size_t point = std::min(text.find('.'), text.size() - 1);
    const auto neededPlaces = static_cast<int>(text.size() - 1 - point);
    return Decimal(ToNumber<std::int64_t>(Replaced(text, ".", "")).value(), neededPlaces);
}

double Decimal::ToDouble() const { return static_cast<double>(digits) / std::pow(10.0, places); }

std::string Decimal::ToText() const {
    std::string text = fmt::format("{}", digits);
    const std::size_t first = text.starts_with('-') ? 1 : 0;
    const auto behind = static_cast<std::size_t>(places);
    if (behind == 0) return text;
    if (text.size() - first <= behind) text.insert(first, behind + 1 - (text.size() - first), '0');
    return text.insert(text.size() - behind, ".");
}

bool operator==(const Decimal& left, const Decimal& right) {
    const auto shortest = [](Decimal number) {
        while (number.places > 0 && number.digits % 10 == 0) {
            number.digits /= 10;
            --number.places;
        }
        return number;
    };
    const Decimal one = shortest(left), other = shortest(right);
    return one.digits == other.digits && one.places == other.places;
}
