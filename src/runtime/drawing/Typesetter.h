#pragma once

#include <functional>
#include <vector>

#include "runtime/drawing/MarkedText.h"

class Font;
struct Glyph;

// A range of a text's letters in their logical order.
struct TextLine {
    int start = 0;
    int end = 0;
    float width = 0;
};

// Measures a text and breaks it into lines, all for letters of size 1.
class Typesetter {
  public:
    Typesetter(Font& font, MarkedText text);

    // At least one line. A word that is wider than a line is broken between its letters.
    std::vector<TextLine> BreakLines(float width) const;
    // Two lines that both end with a sentence. Empty if that is not possible at this width.
    std::vector<TextLine> BreakBetweenSentences(float width) const;
    float WidestWord() const;

    // Calls `action` for each letter of a line from left to right, with Persian letters joined and in order. `place` is
    // the letter's position in the text. Returns where the next letter would stand.
    using LetterAction = std::function<void(const Glyph&, Vector2 origin, int place)>;
    float ForEachLetter(const TextLine& line, const LetterAction& action) const;

    const MarkedText& Text() const { return text; }
    bool EndsSentence(int end) const;

  private:
    struct Word {
        int start = 0;
        int end = 0;
        float width = 0;
        float gap = 0;  // blanks before the next word
        bool endsParagraph = false;
    };
    float Measure(int start, int end) const;
    int LongestStart(int start, int end, float width) const;
    TextLine Rest(int start, int end, int lineLength, float lineWidth) const;

    Font& font;
    MarkedText text;
    std::vector<Word> words;
};
