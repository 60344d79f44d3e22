#pragma once

#include <filesystem>
#include <memory>
#include <vector>

#include "runtime/Math.h"

class Renderer;
class Texture;

// The files of a font. The first one that has a letter draws it, so a file that covers what the others lack comes last.
struct FontFiles {
    std::vector<std::filesystem::path> regular;
    std::vector<std::filesystem::path> bold;  // empty: the regular letters are drawn thicker
};

// One letter's picture, measured for a text of size 1.
struct Glyph {
    const Texture* texture = nullptr;  // none for a blank
    Rect part;                         // of the texture, from 0 to 1, its y counted from the top row
    Rect place;                        // from the letter's origin on the base line
    float advance = 0;
};

// Letters as distance fields: one picture of each letter stays sharp at every size, and outlines and shadows come from
// it too. Letters are drawn when they are first used.
class Font {
  public:
    // Throws std::runtime_error when no file can be read.
    Font(Renderer& renderer, const FontFiles& files);
    ~Font();

    const Glyph& Find(char32_t letter, bool bold = false);

    // Of a text of size 1, from the base line.
    float Ascent() const;
    float Descent() const;  // below the base line, above 0
    float LineHeight() const;

  private:
    struct Faces;
    std::unique_ptr<Faces> faces;
};
