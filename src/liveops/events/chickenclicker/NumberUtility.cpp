/*
 * Turns a number into a short label by taking the largest unit that fits and keeping at most two
 * decimals.
 */
#include "liveops/events/chickenclicker/NumberUtility.h"

#include <fmt/format.h>
#include <utility>

#include "shell/framework/Localization.h"

std::string ChickenClicker::NumberUtility::Simplify(std::int64_t number) {
    for (const auto& [unit, term] : {std::pair(1'000'000'000, "ChickenClicker/Billion"),
                                     {1'000'000, "ChickenClicker/Million"},
                                     {1'000, "ChickenClicker/Thousand"}}) {
        if (number < unit) continue;
        const std::int64_t hundredth = unit / 100;
        // Rounds half up in hundredths of the unit: 1,234,567 gives 123 and a rest of 4,567, below
        // 5,000, so 1.23. For 1,500 the text 1.50 loses its zero.
        const std::int64_t hundredths = number / hundredth + (number % hundredth >= hundredth / 2 ? 1 : 0);
        std::string text = fmt::format("{}.{:02}", hundredths / 100, hundredths % 100);
        text.erase(text.find_last_not_of('0') + 1);
        if (text.ends_with('.')) text.pop_back();
        return Localized(term, text);
    }
    return number == 0 ? "" : std::to_string(number);
}
