#pragma once

#include <filesystem>
#include <memory>
#include <vector>

#include "runtime/drawing/Glyph.h"

class Renderer;
struct FT_FaceRec_;

// The files of a font. The first one that has a letter draws it, so a file that covers what the others lack comes last.
struct FontFiles {
    std::vector<std::filesystem::path> regular;
    std::vector<std::filesystem::path> bold;  // what these lack, the regular ones draw, thicker
};

// Letters as distance fields: one picture of each letter stays sharp at every size and while it grows, and outlines and
// shadows come from it too. Letters are drawn when they are first used.
class Font {
  public:
    // Throws std::runtime_error when no file can be read.
    Font(Renderer& renderer, const FontFiles& files);
    ~Font();

    // Valid as long as the font. A letter that no file has shows as the sign for unknown ones.
    const Glyph& Find(char32_t letter, bool bold = false);

    // Of a text of size 1: how far a line reaches above and below its base line, and from one line to the next.
    float Ascent() const { return ascent; }
    float Descent() const { return descent; }
    float LineHeight() const { return lineHeight; }

  private:
    struct Files;
    struct Page;
    void Draw(Glyph& glyph, FT_FaceRec_& face, unsigned index);

    Renderer& renderer;
    std::unique_ptr<Files> regular;
    std::unique_ptr<Files> bold;
    std::vector<std::unique_ptr<Page>> pages;
    float ascent = 0;
    float descent = 0;
    float lineHeight = 0;
};
