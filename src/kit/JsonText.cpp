/*
 * Turns JSON text into a tree and back, and finds the line on which a field stands. ParseJson
 * repairs the text and runs the recursive Parser over it, whose position `at` moves forward as
 * values are read; a syntax error is thrown from any depth and caught in ParseJson, which makes it
 * a problem with a line. JsonLineOf works apart from the tree: FieldSearch follows a path such as
 * cells[3] through the text itself, which must be valid JSON.
 */
#include <algorithm>
#include <charconv>
#include <cmath>
#include <cstdint>
#include <nlohmann/json.hpp>
#include <utility>

#include "kit/Json.h"
#include "kit/JsonMembers.h"
#include "kit/Text.h"

namespace {

// Each level of nesting takes stack space for the recursion, so the depth must have a limit. The
// 129th open bracket is refused.
constexpr int MaximumDepth = 128;

struct SyntaxError {
    std::string message;
    // A byte offset into the text given to the Parser, from which ParseJson works out the line.
    std::size_t at;
};

// Used instead of the library's own parser. That one refuses a whole document because of one number that is too large
// or half an emoji, and it searches an object again for each new key: ten thousand keys take a quarter of a second.
class Parser {
  public:
    explicit Parser(std::string_view text) : text(text) {
        if (text.starts_with("\uFEFF")) at = 3;  // the byte order mark
    }

    Json Document() {
        Json tree = Value();
        SkipSpace();
        // Catches a second value as in "1 2", and also the rest of a number like 012, of which
        // Number takes only the 0.
        if (at < text.size()) Fail("there is more text after the end");
        return tree;
    }

  private:
    Json Value() {
        SkipSpace();
        switch (Next()) {
            case '{':
                return Nested(&Parser::Object);
            case '[':
                return Nested(&Parser::List);
            case '"':
                return String();
            case 't':
                return Word("true", true);
            case 'f':
                return Word("false", false);
            case 'n':
                return Word("null", nullptr);
            default:
                // Also reached for unknown characters and at the end of the text; SkipDigits then
                // fails with "a value is missing".
                return Number();
        }
    }

    Json Nested(Json (Parser::*read)()) {
        if (++depth > MaximumDepth) Fail("it is nested too deeply");
        ++at;
        Json value = (this->*read)();
        // Not restored when `read` throws, which does no harm as the parser is given up then.
        --depth;
        return value;
    }

    Json List() {
        Json list = Json::array();
        SkipSpace();
        // A comma promises another value, so [1,] fails in Value at the bracket, while [] never
        // enters the loop.
        for (bool more = !Take(']'); more; more = TakeComma(']')) list.push_back(Value());
        return list;
    }

    Json Object() {
        JsonMembers members;
        SkipSpace();
        for (bool more = !Take('}'); more; more = TakeComma('}')) {
            SkipSpace();
            if (Next() != '"') Fail("a key is missing");
            std::string key = String();
            SkipSpace();
            if (!Take(':')) Fail("a colon is missing");
            // Keys are not compared with earlier ones, so a key that appears twice is kept twice
            // in the tree.
            members.emplace_back(std::move(key), Value());
        }
        return ObjectOf(members);
    }

    std::string String() {
        std::string value;
        for (++at;;) {
            // Copies runs of plain characters at once. A run ends at a quote, a backslash or a
            // byte below 0x20, so a raw line break inside a text is refused; the bytes of
            // multi-byte characters pass.
            const std::size_t start = at;
            while (at < text.size() && text[at] != '"' && text[at] != '\\' && (text[at] & 0xE0) != 0) ++at;
            value.append(text, start, at - start);
            if (Take('"')) return value;
            if (!Take('\\')) Fail("a text does not end");
            AppendEscaped(value);
        }
    }

    void AppendEscaped(std::string& value) {
        constexpr std::string_view marks = "\"\\/bfnrt", meant = "\"\\/\b\f\n\r\t";
        // The two strings correspond by position: n is at index 5 of `marks`, and index 5 of
        // `meant` is the line feed.
        const std::size_t known = marks.find(Next());
        if (known != marks.npos) {
            value += meant[known];
            ++at;
            return;
        }
        std::u16string units;  // an emoji takes two
        --at;                  // back to the backslash
        while (text.substr(at, 2) == "\\u") {
            std::uint16_t unit = 0;
            const char* digits = text.data() + at + 2;
            // The length is tested first, so that the four digits are not read past the end. After
            // a bad escape the units before it are still appended; String then meets the bad one
            // again, and it fails below with no units.
            if (at + 6 > text.size() || std::from_chars(digits, digits + 4, unit, 16).ptr != digits + 4) break;
            units += static_cast<char16_t>(unit);
            at += 6;
        }
        if (units.empty()) Fail("an escape sequence is unknown");
        value += FromUtf16(units);
    }

    Json Number() {
        const char* start = text.data() + at;
        Take('-');
        // JSON allows no digits after a leading zero, but from_chars would accept them, so the
        // extent of the number is found by hand first.
        if (!Take('0')) SkipDigits();
        const std::size_t wholeEnd = at;
        if (Take('.')) SkipDigits();
        if (Take('e') || Take('E')) {
            if (!Take('-')) Take('+');
            SkipDigits();
        }
        const char* end = text.data() + at;
        // Without fraction or exponent the number is kept as an exact integer: signed if it fits,
        // else unsigned. 18446744073709551616 fits neither and goes on to become a double.
        if (at == wholeEnd) {
            std::int64_t whole;
            if (std::from_chars(start, end, whole).ec == std::errc()) return whole;
            std::uint64_t large;
            if (std::from_chars(start, end, large).ec == std::errc()) return large;
        }
        double real;
        if (std::from_chars(start, end, real).ec == std::errc()) return real;
        // A number too close to 0 becomes 0. One that is too large becomes infinite: no field accepts that, so only
        // this field is refused and not the whole document.
        if (std::string_view(start, end).find("-", 1) != std::string_view::npos) return 0.0;
        return *start == '-' ? -HUGE_VAL : HUGE_VAL;
    }

    Json Word(std::string_view word, Json value) {
        if (!text.substr(at).starts_with(word)) Fail("a value is missing");
        at += word.size();
        return value;
    }

    void SkipDigits() {
        const std::size_t start = at;
        while (Next() >= '0' && Next() <= '9') ++at;
        // At least one digit is required, which refuses "-", "1." and "1e".
        if (at == start) Fail("a value is missing");
    }
    void SkipSpace() {
        while (Next() == ' ' || Next() == '\n' || Next() == '\r' || Next() == '\t') ++at;
    }
    // The end of the text reads as a zero character, which matches nothing that the parser looks
    // for, so callers need no test of their own.
    char Next() const { return at < text.size() ? text[at] : '\0'; }
    bool Take(char expected) {
        if (Next() != expected) return false;
        ++at;
        return true;
    }
    bool TakeComma(char end) {
        SkipSpace();
        if (Take(',')) return true;
        if (!Take(end)) Fail(std::string("a comma or ") + end + " is missing");
        return false;
    }
    [[noreturn]] void Fail(std::string message) const { throw SyntaxError{std::move(message), at}; }

    // Only a view: the text must outlive the parser.
    std::string_view text;
    std::size_t at = 0;
    int depth = 0;
};

int LineAt(std::string_view text, std::size_t at) {
    return 1 + static_cast<int>(std::ranges::count(text.substr(0, at), '\n'));
}

// Finds the place of a field in valid JSON text.
class FieldSearch {
  public:
    FieldSearch(std::string_view text, std::string_view field) : text(text), rest(field) {}

    std::size_t Find() {
        SkipSpace();
        // Each round enters one level and shortens `rest`. An empty field means the document
        // itself and gives the start of its value.
        while (!rest.empty())
            if (!Enter()) return text.npos;
        return at;
    }

  private:
    // Goes into the object or list at this place, to the member that `rest` begins with, and takes that step off
    // `rest`.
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
                // SkipValue has gone past the closing quote, so the key lies between the quotes:
                // for "ab" the distance is 4 and the length 2.
                step = text.substr(start + 1, at - start - 2);
                SkipSpace();
                Take();  // the colon
                SkipSpace();
            }
            if (TakeStep(step)) {
                // The place of a member is its key, even if the value starts on a later line.
                // Within a longer path `at` must stay at the value, which the next round enters.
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
        // The step must end where a path step ends, or the key "cell" would match the path
        // "cells[3]". After "cells" is taken, "[3]" remains.
        if (!after.empty() && after[0] != '.' && after[0] != '[') return false;
        rest = after.starts_with('.') ? after.substr(1) : after;
        return true;
    }

    char Take() { return at < text.size() ? text[at++] : '\0'; }
    // Also brings `at` back to the end of the text if a skip ran past it, so that substr does not
    // throw.
    void SkipSpace() { at = std::min(text.find_first_not_of(" \t\r\n", at), text.size()); }
    void SkipValue() {
        int depth = 0;
        do {
            // Texts are skipped as a whole, so brackets inside them do not count towards the
            // depth. A number or word outside of brackets ends before the next comma, bracket or
            // space.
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
    // The parser's positions refer to this repaired copy, so the line of an error must be counted
    // in it and not in `text`.
    const std::string valid = RepairUtf8(text);
    try {
        // Assigned only once the whole document has been read; on an error `tree` keeps its
        // content.
        tree = Parser(valid).Document();
        return {{}, true};
    } catch (const SyntaxError& error) {
        return {{{"", error.message, LineAt(valid, error.at)}}};
    }
}

std::string JsonText(const Json& tree, JsonLayout layout) {
    // An indent of -1 puts everything on one line. With `replace`, malformed UTF-8 in a text does
    // not make the library throw.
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
