#include "shell/framework/CompositeText.h"

#include <algorithm>
#include <optional>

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
    std::string filled;
    for (std::size_t i = 0; i < text.size(); ++i) {
        const char letter = text[i];
        if (letter != '{' && letter != '}') {
            filled += letter;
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
    return filled;
}
