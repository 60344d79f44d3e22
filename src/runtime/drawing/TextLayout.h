#pragma once

#include <limits>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "runtime/Math.h"

class Font;
struct Glyph;

enum class TextAlignment {
    UpperLeft = 0,
    UpperCenter = 1,
    UpperRight = 2,
    MiddleLeft = 3,
    MiddleCenter = 4,
    MiddleRight = 5,
    LowerLeft = 6,
    LowerCenter = 7,
    LowerRight = 8,
};

struct TextStyle {
    float size = 30;  // of the letters, in units
    TextAlignment alignment = TextAlignment::MiddleCenter;
    bool wrap = false;       // lines break at the rectangle's width; otherwise they run over
    float smallestSize = 0;  // above 0: the text shrinks down to this size until it fits into the rectangle
    float lineSpacing = 1;
    bool bold = false;
    bool italic = false;
    // <b> <i> <color=#rrggbb> <link=name> are obeyed. What other people write is shown without: as it stands, in one
    // line unless it wraps, and nothing beside its rectangle if it shrinks.
    bool marks = true;
    Color color = Color::White;
    float outline = 0;  // its width in units
    Color outlineColor = Color::Black;
    Vector2 shadow = {};  // where it falls, in units; none at 0, 0
    Color shadowColor = {0, 0, 0, 0.5f};
    float shadowSoftness = 0;  // in units
    float arc = 0;             // degrees by which the line turns from its beginning to its end, with its middle on top

    bool operator==(const TextStyle&) const = default;
};

// A text laid out in a rectangle, ready to be drawn as often as needed. Persian is joined and put in order here.
class TextLayout {
  public:
    // Does nothing when all is as it was. `font` outlives the layout.
    void Set(Font& font, std::string_view text, const TextStyle& style, const Rect& rect);

    // How large the text wants to be, without any rectangle or wrapped at a width.
    static Vector2 PreferredSize(Font& font, std::string_view text, const TextStyle& style,
                                 float width = std::numeric_limits<float>::infinity());

    struct Link {
        std::string name;  // what stands after "link="
        Rect rect;         // one for each line that it reaches over
    };
    const std::vector<Link>& Links() const { return links; }
    Vector2 Size() const { return size; }
    float LetterSize() const { return letterSize; }  // after shrinking
    int LineCount() const { return lineCount; }
    const Rect& Area() const { return rect; }

    struct Letter {
        const Glyph* glyph;
        Vector2 origin;
        std::optional<Color> color;  // from a mark; the style's alpha holds for it too
        bool italic;
    };
    const std::vector<Letter>& Letters() const { return letters; }
    const TextStyle& Style() const { return style; }

  private:
    void AddLine(const class Typesetter& typesetter, const struct TextLine& line, Vector2 start);

    Font* font = nullptr;
    std::string text;
    TextStyle style;
    Rect rect;
    std::vector<Letter> letters;
    std::vector<Link> links;
    Vector2 size;
    float letterSize = 0;
    int lineCount = 0;
};
