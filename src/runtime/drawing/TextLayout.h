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
    float smallestSize = 0;  // above 0: the text shrinks until it fits into the rectangle, down to this size
    float lineSpacing = 1;
    bool bold = false;
    bool italic = false;
    // Whether <b> <i> <color=#rrggbb> <link=name> have an effect. False for what other people write: this is shown as
    // it stands, in one line unless it wraps, and cut off at its rectangle if it shrinks.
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
    // Does nothing if nothing has changed. `font` must outlive the layout.
    void Set(Font& font, std::string_view text, const TextStyle& style, const Rect& rect);

    // The size that the text needs, wrapped at `width` if there is one.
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
        std::optional<Color> color;  // from a mark, with the alpha of the style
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
