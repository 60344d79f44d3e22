#include "kit/Numbers.h"

#include <cmath>
#include <fmt/format.h>

namespace {

std::string Grouped(std::string digits) {
    const std::size_t first = digits.starts_with('-') ? 1 : 0;
    for (std::size_t end = digits.size(); end > first + 3; end -= 3) digits.insert(end - 3, 1, ',');
    return digits;
}

}  // namespace

std::string GroupedText(std::int64_t number) { return Grouped(fmt::format("{}", number)); }

std::string GroupedText(double number) {
    if (!std::isfinite(number)) return fmt::format("{}", number);
    const double whole = std::round(number);
    return Grouped(fmt::format("{:.0f}", whole == 0 ? 0.0 : whole));
}
