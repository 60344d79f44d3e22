#include "shell/framework/CompositeText.h"

#include <algorithm>
#include <cctype>
#include <optional>

#include "foundation/base/ScenorEx.h"
#include "kit/Numbers.h"

namespace {

std::optional<std::string> Argument(std::string_view place, const std::vector<std::string>& arguments) {
    const std::size_t colon = std::min(place.find(':'), place.size());
    const std::optional<std::size_t> index = ToNumber<std::size_t>(place.substr(0, colon));
    if (!index || *index >= arguments.size()) return {};
    std::string argument = arguments[*index];
    const std::string_view zeros = place.substr(std::min(colon + 1, place.size()));
    if (zeros.find_first_not_of('0') != zeros.npos) return {};
    if (argument.size() < zeros.size()) argument.insert(0, zeros.size() - argument.size(), '0');
    return argument;
}

}  // namespace

std::string Filled(std::string_view text, const std::vector<std::string>& arguments) {
    const std::string LeftToRightMark = "\u200E";
    std::string filled;
    bool hasLatinWords = false;
    for (std::size_t i = 0; i < text.size(); ++i) {
        const char letter = text[i];
        if (letter != '{' && letter != '}') {
            filled += letter;
            hasLatinWords |= std::isalpha(static_cast<unsigned char>(letter)) != 0;
        } else if (text.substr(i + 1, 1) == text.substr(i, 1)) {
            filled += letter;
            ++i;
        } else {
            const std::size_t end = letter == '{' ? text.find('}', i) : text.npos;
            if (end == text.npos) return std::string(text);
            const std::optional<std::string> argument = Argument(text.substr(i + 1, end - i - 1), arguments);
            if (!argument) return std::string(text);
            filled += *argument;
            i = end;
        }
    }
    // An English sentence begins at the left, even if there is a Persian name in it.
    const bool isLeftToRight = hasLatinWords && !ScenorEx::HasRtl(text) && ScenorEx::HasRtl(filled);
    return isLeftToRight ? LeftToRightMark + filled : filled;
}
