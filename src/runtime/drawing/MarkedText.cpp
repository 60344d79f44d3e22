/*
 * Splits a marked text into its bare letters and a table of looks, in one pass from front to back.
 * The loop in Parse cuts the text at angle brackets and hands the pieces to a Parser, which keeps
 * a stack of the marks that are open. Each mark that is obeyed appends a look, and the letters
 * after it refer to the newest look by its index. Looks that are already listed stay as they are,
 * so earlier letters are not affected by later marks.
 */
#include "runtime/drawing/MarkedText.h"

#include <algorithm>

namespace {

constexpr char32_t LeftToRightMark = 0x200E;  // at the beginning of a text: all its lines begin at the left

std::string_view WithoutQuotes(std::string_view text) {
    if (text.size() >= 2 && (text.front() == '"' || text.front() == '\'') && text.back() == text.front())
        return text.substr(1, text.size() - 2);
    return text;
}

class Parser {
  public:
    Parser(MarkedText& result, const MarkedText::Look& usual) : result(result) {
        // The bottom entry is the usual look. It has no name and Close never removes it, so
        // open.back() exists at all times.
        open.push_back({"", usual});
        result.looks.push_back(usual);
    }

    void AddText(std::string_view text) {
        result.letters += ToLetters(text);
        // Only the new places are filled, with the index of the newest look. A plain letter, a
        // bold one and a plain one again get 0, 1 and 2.
        result.lookOf.resize(result.letters.size(), std::uint32_t(result.looks.size() - 1));
    }

    // `mark` is what stands between < and >. False if that is not a mark.
    bool Obey(std::string_view mark) {
        if (mark.starts_with('/')) return Close(mark.substr(1));
        const std::size_t equals = mark.find('=');
        const std::string_view name = mark.substr(0, equals);
        const std::string_view value = equals == mark.npos ? "" : WithoutQuotes(mark.substr(equals + 1));
        MarkedText::Look look = open.back().look;
        if (mark == "b") {
            look.bold = true;
        } else if (mark == "i") {
            look.italic = true;
        } else if (name == "color") {
            Color color;
            if (!Color::FromText(value, color)) return false;
            look.color = color;
        } else if (name == "link" && equals != mark.npos) {
            look.link = int(result.links.size());
            result.links.emplace_back(value);
        } else {
            return false;
        }
        open.push_back({name, look});
        result.looks.push_back(look);
        return true;
    }

  private:
    struct Open {
        std::string_view name;
        MarkedText::Look look;
    };

    bool Close(std::string_view name) {
        // Searches from the newest mark down and stops above the bottom entry, so a closing mark
        // without a partner is refused and stays in the text.
        const auto last = std::ranges::find(open.rbegin(), open.rend() - 1, name, &Open::name);
        if (last == open.rend() - 1) return false;
        // Marks that were opened later and are still open keep their own part of the look.
        const auto closed = last.base() - 1;
        // The closed mark is the newest of its name, so the later ones only inherited this part of
        // their look. They now take it from the entry below the closed one.
        const MarkedText::Look before = (closed - 1)->look;
        for (auto later = closed + 1; later != open.end(); ++later) {
            if (name == "b") later->look.bold = before.bold;
            if (name == "i") later->look.italic = before.italic;
            if (name == "color") later->look.color = before.color;
            if (name == "link") later->look.link = before.link;
        }
        open.erase(closed);
        result.looks.push_back(open.back().look);
        return true;
    }

    MarkedText& result;
    std::vector<Open> open;
};

}  // namespace

MarkedText MarkedText::Parse(std::string_view text, const Look& usual, bool obeyMarks) {
    MarkedText result;
    Parser parser(result, usual);
    while (obeyMarks && !text.empty()) {
        const std::size_t start = text.find('<');
        const std::size_t end = text.find('>', start);
        if (start == text.npos || end == text.npos) break;
        parser.AddText(text.substr(0, start));
        if (parser.Obey(text.substr(start + 1, end - start - 1))) {
            text.remove_prefix(end + 1);
        } else {
            // Only the bracket becomes text and the search goes on right behind it, so of two
            // opening brackets in a row the second can still begin a mark.
            parser.AddText("<");
            text.remove_prefix(start + 1);
        }
    }
    parser.AddText(text);
    // Other people write in any language. The game's own texts only have to say if they are Latin with Persian words.
    if (result.letters.starts_with(LeftToRightMark))
        result.start = LineStart::Left;
    else if (!obeyMarks)
        result.start = StartOf(result.letters).value_or(LineStart::Right);
    return result;
}
