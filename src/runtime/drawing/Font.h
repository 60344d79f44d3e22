#pragma once

#include <filesystem>
#include <memory>
#include <vector>

#include "runtime/drawing/Glyph.h"

class Renderer;
struct FT_FaceRec_;

// The files of a font. A letter is drawn from the first file that has it, so a file that fills the gaps of the others
// comes last.
struct FontFiles {
    std::vector<std::filesystem::path> regular;
    std::vector<std::filesystem::path> bold;  // letters that these lack are drawn from the regular ones, thicker
};

// Draws letters as distance fields: a single picture of each letter stays sharp at every size, also while it grows, and
// gives its outline and shadow, too. The picture is made when the letter is first used.
class Font {
  public:
    // Throws std::runtime_error when no file can be read.
    Font(Renderer& renderer, const FontFiles& files);
    ~Font();

    // The glyph is valid as long as the font. For a letter that no file has, it is the sign for unknown letters.
    const Glyph& Find(char32_t letter, bool bold = false);

    // For text of size 1: how far a line reaches above and below its base line, and how far apart two lines are.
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
