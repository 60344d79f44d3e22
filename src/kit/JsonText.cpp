#include <algorithm>
#include <charconv>
#include <nlohmann/json.hpp>
#include <optional>

#include "kit/Json.h"
#include "kit/Text.h"

namespace {

constexpr int MaximumDepth = 128;

std::optional<unsigned> EscapedUnit(std::string_view text, std::size_t at) {
    unsigned unit = 0;
    if (text.substr(at, 2) != "\\u" || at + 6 > text.size()) return {};
    const char* end = text.data() + at + 6;
    return std::from_chars(text.data() + at + 2, end, unit, 16).ptr == end ? std::optional(unit) : std::nullopt;
}

bool IsTooLarge(std::string_view number) {
    double value;
    return std::from_chars(number.data(), number.data() + number.size(), value).ec == std::errc::result_out_of_range &&
           number.find("e-") == number.npos && number.find("E-") == number.npos;
}

// Puts right what would make the parser refuse the whole text for the sake of one value, and measures the depth.
class Repair {
  public:
    explicit Repair(std::string_view text) : source(RepairUtf8(text)) {
        while (at < source.size()) Step();
        result.append(source, kept);
    }

    std::string result;
    int deepest = 0;

  private:
    void Step() {
        const char next = source[at];
        if (next == '"') {
            SkipString();
        } else if (next == '-' || (next >= '0' && next <= '9')) {
            const std::size_t end = std::min(source.find_first_not_of("+-.0123456789eE", at), source.size());
            const std::string number = source.substr(at, end - at);
            // As a text it is an error of its own field.
            if (IsTooLarge(number)) Replace(at, end, '"' + number + '"');
            at = end;
        } else {
            if (next == '[' || next == '{') deepest = std::max(deepest, ++depth);
            if (next == ']' || next == '}') --depth;
            ++at;
        }
    }

    void SkipString() {
        for (++at; at < source.size() && source[at] != '"'; ++at) {
            if (source[at] != '\\') continue;
            const std::optional<unsigned> unit = EscapedUnit(source, at);
            if (!unit) {
                ++at;
                continue;
            }
            at += 5;
            if (*unit < 0xD800 || *unit > 0xDFFF) continue;
            const std::optional<unsigned> second = EscapedUnit(source, at + 1);
            if (*unit < 0xDC00 && second && *second >= 0xDC00 && *second <= 0xDFFF)
                at += 6;
            else  // half a character, cut by whoever counts in UTF-16
                Replace(at - 3, at + 1, "FFFD");
        }
        ++at;
    }

    void Replace(std::size_t from, std::size_t to, std::string_view with) {
        result.append(source, kept, from - kept).append(with);
        kept = to;
    }

    std::string source;
    std::size_t at = 0;
    std::size_t kept = 0;
    int depth = 0;
};

int LineAt(std::string_view text, std::size_t at) {
    return 1 + static_cast<int>(std::ranges::count(text.substr(0, at), '\n'));
}

// Walks valid JSON text to the place of a field.
class FieldSearch {
  public:
    FieldSearch(std::string_view text, std::string_view field) : text(text), rest(field) {}

    std::size_t Find() {
        SkipSpace();
        while (!rest.empty())
            if (!Enter()) return text.npos;
        return at;
    }

  private:
    bool Enter() {
        const char open = Take();
        if (open != '{' && open != '[') return false;
        for (std::size_t index = 0; at < text.size(); ++index) {
            SkipSpace();
            if (text.substr(at, 1) == "}" || text.substr(at, 1) == "]") return false;
            const std::size_t start = at;
            std::string step = '[' + std::to_string(index) + ']';
            if (open == '{') {
                SkipValue();
                step = text.substr(start + 1, at - start - 2);
                SkipSpace();
                Take();  // the colon
                SkipSpace();
            }
            if (TakeStep(step)) {
                if (open == '{' && rest.empty()) at = start;
                return true;
            }
            SkipValue();
            SkipSpace();
            Take();  // the comma
        }
        return false;
    }

    bool TakeStep(std::string_view step) {
        if (!rest.starts_with(step)) return false;
        const std::string_view after = rest.substr(step.size());
        if (!after.empty() && after[0] != '.' && after[0] != '[') return false;
        rest = after.starts_with('.') ? after.substr(1) : after;
        return true;
    }

    char Take() { return at < text.size() ? text[at++] : '\0'; }
    void SkipSpace() { at = std::min(text.find_first_not_of(" \t\r\n", at), text.size()); }
    void SkipValue() {
        int depth = 0;
        do {
            const char next = Take();
            if (next == '"') {
                while (at < text.size() && text[at] != '"') at += text[at] == '\\' ? 2 : 1;
                ++at;
            } else if (next == '{' || next == '[') {
                ++depth;
            } else if (next == '}' || next == ']') {
                --depth;
            } else if (depth == 0) {
                at = std::min(text.find_first_of(",]} \t\r\n", at), text.size());
            }
        } while (depth > 0 && at < text.size());
    }

    std::string_view text;
    std::string_view rest;
    std::size_t at = 0;
};

}  // namespace

JsonResult ParseJson(std::string_view text, Json& tree) {
    const Repair repair(text);
    if (repair.deepest > MaximumDepth) return {{{"", "nested too deeply"}}};
    try {
        tree = Json::parse(repair.result);
        return {{}, true};
    } catch (const Json::parse_error& error) {
        // The library's own prefix names its exception and counts lines and columns once more.
        const std::string_view message = error.what();
        const std::size_t start = message.find(": ", message.find("] "));
        return {{{"", std::string(message.substr(start + 2)), LineAt(repair.result, error.byte)}}};
    }
}

std::string JsonText(const Json& tree, JsonLayout layout) {
    return tree.dump(layout == JsonLayout::Indented ? 2 : -1, ' ', false, Json::error_handler_t::replace);
}

int JsonLineOf(std::string_view text, std::string_view field) {
    const std::size_t at = FieldSearch(text, field).Find();
    return at == text.npos ? 0 : LineAt(text, at);
}

std::string JsonResult::Text() const {
    std::string text;
    for (const JsonProblem& problem : problems) {
        if (!text.empty()) text += '\n';
        if (problem.line > 0) text += "line " + std::to_string(problem.line) + ": ";
        if (!problem.field.empty()) text += problem.field + ": ";
        text += problem.message;
    }
    return text;
}
