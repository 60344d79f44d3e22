/*
 * Finds letters in font files, draws each one once as a distance field and packs the results into
 * texture pages. Find looks into the glyphs kept per weight and calls Draw for a new letter, which
 * fills in its measures, its texture and its place on a page. Measures are in letter sizes, so one
 * picture serves text of any size. Pages and glyphs are only added while the font lives, so
 * references to them stay good.
 */
#include "runtime/drawing/Font.h"

#include <cstdlib>
#include <cstring>
#include <fmt/format.h>
#include <ft2build.h>
#include <stdexcept>
#include <unordered_map>
#include <utf8proc.h>
#include FT_FREETYPE_H
#include FT_BBOX_H

#include "kit/Log.h"
#include "runtime/drawing/DistanceField.h"
#include "runtime/drawing/PagePacker.h"
#include "runtime/drawing/PersianText.h"
#include "runtime/drawing/Texture.h"

namespace {

struct FreeType {
    FreeType() {
        if (FT_Init_FreeType(&library) != 0) throw std::runtime_error("FreeType cannot be started");
    }
    ~FreeType() { FT_Done_FreeType(library); }
    FT_Library library = nullptr;
};

struct FaceCloser {
    void operator()(FT_Face face) const { FT_Done_Face(face); }
};
using Face = std::unique_ptr<FT_FaceRec, FaceCloser>;

constexpr char32_t unknownLetter = 0xFFFD;

// The plain letter of a joined form. Fonts leave out joined forms that look like the plain letter.
char32_t Unjoined(char32_t letter) {
    // An initial beh, U+FE91, becomes the plain beh, U+0628. Forms that stand for several letters,
    // such as lam with alef, are returned unchanged, and so is a letter that cannot be converted.
    const std::string joined = ToUtf8({&letter, 1});
    const std::unique_ptr<utf8proc_uint8_t, decltype(&std::free)> plain(
        utf8proc_NFKC(reinterpret_cast<const utf8proc_uint8_t*>(joined.c_str())), &std::free);
    const std::u32string letters = plain ? ToLetters(reinterpret_cast<const char*>(plain.get())) : U"";
    return letters.size() == 1 ? letters.front() : letter;
}

}  // namespace

// The faces of one weight in order of preference, with the glyphs found so far. Files that cannot
// be used are logged and skipped, so `faces` may be empty.
struct Font::Files {
    explicit Files(const std::vector<std::filesystem::path>& paths) {
        for (const std::filesystem::path& path : paths) {
            FT_Face face = nullptr;
            if (FT_New_Face(freeType.library, path.c_str(), 0, &face) == 0 && FT_IS_SCALABLE(face)) {
                FT_Set_Pixel_Sizes(face, 0, Glyph::drawnSize);
                faces.emplace_back(face);
            } else {
                // A font with only bitmaps opens without an error but cannot be scaled, so it
                // still has to be closed.
                if (face) FT_Done_Face(face);
                LogError(fmt::format("{}: not a font that can be read", path.string()));
            }
        }
    }

    FT_Face FaceWith(char32_t letter) const {
        for (const Face& face : faces)
            if (FT_Get_Char_Index(face.get(), letter) != 0) return face.get();
        return nullptr;
    }

    // Declared before `faces` so that it is destroyed after them; closing a face needs the
    // library.
    FreeType freeType;
    std::vector<Face> faces;
    std::unordered_map<char32_t, Glyph> glyphs;
};

// The texture's callback holds `this`, so a page must not move in memory. That is why pages are
// kept by pointer.
struct Font::Page {
    explicit Page(Renderer& renderer)
        : packer(size, size),
          pixels(std::size_t(size) * size),
          texture(renderer, Texture::Format::Distance, size, size,
                  [this](Texture& page) { page.Write(0, 0, size, size, pixels.data()); }) {}

    static constexpr int size = Glyph::pageSize;
    PagePacker packer;
    // A copy of the whole page, from which the callback can write the texture again.
    std::vector<std::uint8_t> pixels;
    Texture texture;
};

Font::Font(Renderer& renderer, const FontFiles& files)
    : renderer(renderer), regular(std::make_unique<Files>(files.regular)), bold(std::make_unique<Files>(files.bold)) {
    if (regular->faces.empty()) throw std::runtime_error("The game has no font that can be read");
    const FT_Face face = regular->faces.front().get();
    const auto unit = float(face->units_per_EM);
    // FreeType counts the descender downwards as negative, so the sign is turned. Dividing by the
    // units per em gives letter sizes.
    ascent = float(face->ascender) / unit;
    descent = -float(face->descender) / unit;
    lineHeight = float(face->height) / unit;
    // In fonts with letters that reach far down, capitals and digits stand too high in the line. Moving all of them
    // half of the way down makes both kinds look centred.
    const float shift = (Find(U'H').ink.height - (ascent - descent)) / 4;
    ascent += shift;
    descent -= shift;
}

Font::~Font() = default;

const Glyph& Font::Find(char32_t letter, bool isBold) {
    Files& files = isBold ? *bold : *regular;
    // Find calls itself below and may add to the same map. References to its entries survive that,
    // iterators may not, so only `glyph` is used from here on.
    const auto [found, isNew] = files.glyphs.try_emplace(letter);
    Glyph& glyph = found->second;
    if (!isNew) return glyph;
    for (const char32_t candidate : {letter, Unjoined(letter)})
        if (const FT_Face face = files.FaceWith(candidate)) {
            Draw(glyph, *face, FT_Get_Char_Index(face, candidate));
            return glyph;
        }
    if (isBold) {
        // Copies the regular glyph with its texture, so nothing is drawn twice, and marks it to be
        // thickened when text is drawn.
        glyph = Find(letter, false);
        glyph.thicken = true;
    } else if (letter != unknownLetter) {
        // The test ends the recursion when even the replacement sign is in no font; the glyph then
        // stays empty.
        glyph = Find(unknownLetter);
    }
    return glyph;
}

void Font::Draw(Glyph& glyph, FT_FaceRec_& face, unsigned index) {
    if (FT_Load_Glyph(&face, index, FT_LOAD_NO_HINTING | FT_LOAD_NO_BITMAP) != 0) return;
    constexpr float size = Glyph::drawnSize;
    // The unrounded advance, in 65536ths of a pixel.
    glyph.advance = float(face.glyph->linearHoriAdvance) / 65536 / size;
    FT_Outline& outline = face.glyph->outline;
    // Letters without ink, such as spaces, keep their advance and get no picture.
    if (outline.n_points == 0) return;

    FT_BBox box;
    FT_Outline_Get_BBox(&outline, &box);
    glyph.ink = {float(box.xMin) / 64 / size, float(box.yMin) / 64 / size, float(box.xMax - box.xMin) / 64 / size,
                 float(box.yMax - box.yMin) / 64 / size};
    const int left = int(box.xMin >> 6) - Glyph::reach;
    // Every picture spans the heights from Glyph::lowest to Glyph::highest, so that a neighbouring
    // letter can look up places above and below the ink.
    const int bottom = std::min(int(box.yMin >> 6) - Glyph::reach, int(Glyph::lowest * size));
    const int width = int(box.xMax >> 6) + 1 + Glyph::reach - left;
    const int height = std::max(int(box.yMax >> 6) + 1 + Glyph::reach, int(Glyph::highest * size) + 1) - bottom;
    const std::vector<std::uint8_t> field = DrawDistanceField(outline, left, bottom, width, height, Glyph::reach);

    int x = 0;
    int y = 0;
    // Only the newest page is tried. The extra pixel each way keeps neighbours from bleeding into
    // each other.
    if (pages.empty() || !pages.back()->packer.Place(width + 1, height + 1, x, y)) {
        pages.push_back(std::make_unique<Page>(renderer));
        pages.back()->packer.Place(width + 1, height + 1, x, y);
    }
    Page& page = *pages.back();
    for (int row = 0; row < height; row++)
        std::memcpy(&page.pixels[std::size_t(y + row) * Page::size + x], &field[std::size_t(row) * width],
                    std::size_t(width));
    page.texture.Write(x, y, width, height, field.data());

    glyph.texture = &page.texture;
    // The place of the letter's origin in the texture. Rows run from the top down, so the baseline
    // lies height + bottom rows below the top: 50 for a height of 60 and a bottom of -10.
    glyph.origin = {float(x - left) / Page::size, float(y + height + bottom) / Page::size};
}
