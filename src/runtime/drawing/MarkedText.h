#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "runtime/Math.h"
#include "runtime/drawing/PersianText.h"

// A text without its marks, and how each of its letters looks.
struct MarkedText {
    struct Look {
        std::optional<Color> color = {};
        bool bold = false;
        bool italic = false;
        int link = -1;
        bool operator==(const Look&) const = default;
    };

    // Understands <b> <i> <color=#rrggbb> <link=name> and their closing marks, each of which closes the last open mark
    // of its kind. Anything else in angle brackets stays part of the text.
    static MarkedText Parse(std::string_view text, const Look& usual, bool obeyMarks);

    std::u32string letters;
    std::vector<std::uint32_t> lookOf;  // for each letter
    std::vector<Look> looks;
    std::vector<std::string> links;
    LineStart start = LineStart::Right;  // of each line
};
