/*
 * Draws through a real window, by default an offscreen one, and reads the pixels back. A test
 * fills the list, then Finish draws it over a fixed ground colour, keeps the result in picture and
 * saves it. PixelAt and the byte comparisons read that copy, so they are meaningful only after
 * Finish. The view is 1120 by 630 units, and PixelAt takes one unit as one pixel. Later tests
 * compare whole pictures, to show that batching, freed textures and a lost context change nothing.
 */
#include <array>
#include <cmath>
#include <cstring>
#include <gtest/gtest.h>
#include <random>

#include "kit/EnumNames.h"
#include "runtime/drawing/DrawingList.h"
#include "runtime/drawing/Font.h"
#include "runtime/drawing/SpriteLibrary.h"
#include "runtime/drawing/TextLayout.h"
#include "runtime/drawing/Texture.h"
#include "runtime/drawing/Window.h"

// Each of these tests saves a picture in build/pictures/ for people to look at, and checks what can be measured in it.

namespace {

// The background of a button: round corners and a lighter upper edge.
Picture MakePanel(int size, int radius) {
    Picture picture(size, size);
    for (int y = 0; y < size; y++)
        for (int x = 0; x < size; x++) {
            // Distance from the pixel's centre to the inner square on which the corner circles are
            // centred, or zero within it. With size 96 and radius 28, x = 0 and x = 95 both give
            // 27.5, and x = 40 gives 0.
            const float dx = std::max({radius - x - 0.5f, x + 0.5f - (size - radius), 0.f});
            const float dy = std::max({radius - y - 0.5f, y + 0.5f - (size - radius), 0.f});
            // Half a pixel is added so that the border fades over one pixel. The outermost pixel
            // of a straight side gets 28 - 27.5 + 0.5 = 1, and the corner pixel, about 38.9 away,
            // gets 0.
            const float inside = std::clamp(radius - std::hypot(dx, dy) + 0.5f, 0.f, 1.f);
            // The rim is six pixels wide, measured inwards from the border: at x = 3 halfway up,
            // with radius 28, the distance is 28 - 24.5 = 3.5. The second condition keeps the
            // middle out of the rim when the radius itself is below six.
            const bool edge = radius - std::hypot(dx, dy) < 6 &&
                              (dx > 0 || dy > 0 || x < 6 || y < 6 || x >= size - 6 || y >= size - 6);
            const std::array color =
                edge ? std::array{250.f, 250.f, 250.f} : std::array{60.f, 170.f - 60.f * float(y) / float(size), 75.f};
            // Colours are multiplied by the coverage as well as the alpha, so a pixel outside the
            // shape is zero in all four parts.
            for (int part = 0; part < 3; part++) picture.At(x, y)[part] = std::uint8_t(color[part] * inside);
            picture.At(x, y)[3] = std::uint8_t(255 * inside);
        }
    return picture;
}

// A soft light.
Picture MakeGlow(int size) {
    Picture picture(size, size);
    for (int y = 0; y < size; y++)
        for (int x = 0; x < size; x++) {
            const float away = std::hypot(float(x) + 0.5f - float(size) / 2, float(y) + 0.5f - float(size) / 2);
            const float light = std::max(0.f, 1 - away / (float(size) / 2));
            // Squaring makes the light fade out gently: halfway to the edge it is 0.5, which gives
            // 255 * 0.25, stored as 63. All four parts are equal, which is white already
            // multiplied by its alpha.
            std::fill_n(picture.At(x, y), 4, std::uint8_t(255 * light * light));
        }
    return picture;
}

// These paths, like build/pictures/, are relative, so the tests depend on the folder they are
// started in.
const FontFiles vazirmatn = {{"node_modules/vazirmatn/fonts/ttf/Vazirmatn-Medium.ttf"},
                             {"node_modules/vazirmatn/fonts/ttf/Vazirmatn-ExtraBold.ttf"}};

constexpr std::uint32_t groundBytes = 0x2b3a55ff;

// Gives each test its own window, sprites, font and list, together with the steps for drawing and
// measuring a picture.
class PictureTest : public testing::Test {
  protected:
    PictureTest() {
        list.SetView(Matrix::Orthographic({0, 0, 1120, 630}));
        // At 2 pixels per unit the 96 pixels make a sprite of 48 units.
        panel = sprites.Add("panel", MakePanel(96, 28), 2, {16, 16, 16, 16});
        glow = sprites.Add("glow", MakeGlow(128));
    }

    void Finish(const std::string& name) {
        // Finish does not clear the list, so a test can call it again to draw the same content, as
        // the one with the lost context does. Each call overwrites picture, so a test that needs
        // an earlier result copies it first.
        list.DropHidden();
        window.GetRenderer().Clear(Color::FromBytes(groundBytes));
        window.GetRenderer().Draw(list);
        picture = window.GetRenderer().ReadPicture();
        EXPECT_TRUE(window.SavePicture("build/pictures/" + name + ".png"));
    }

    // The colour at a place, given in units.
    Color PixelAt(float x, float y) const {
        // Rows of a picture count from the top while units count upwards, so y = 0 reads row 629.
        // Fractions are cut off: 39.5 reads column 39.
        const std::uint8_t* pixel = picture.At(int(x), picture.Height() - 1 - int(y));
        return {float(pixel[0]) / 255, float(pixel[1]) / 255, float(pixel[2]) / 255, float(pixel[3]) / 255};
    }

    void Write(std::string_view text, const TextStyle& style, const Rect& rect, bool showRect = true) {
        // A faint tint shows the bounds of the text in the saved picture. Tests that measure the
        // ground beside the letters turn it off, because it would change that colour.
        if (showRect) list.DrawRect({}, rect, {.color = {1, 1, 1, 0.08f}});
        TextLayout layout;
        layout.Set(font, text, style, rect);
        list.DrawText({}, layout);
    }

    static Window OpenWindow() {
        // Has to happen before the window opens. The final 0 keeps a driver that is already set,
        // so the tests can also be run on a visible screen.
        setenv("SDL_VIDEODRIVER", "offscreen", 0);
        return Window();
    }

    // The order matters: the library and the font take the renderer of this window, so it is
    // created before them and destroyed after them.
    Window window = OpenWindow();
    SpriteLibrary sprites{window.GetRenderer(), "assets"};
    Font font{window.GetRenderer(), vazirmatn};
    DrawingList list;
    const Sprite* panel;
    const Sprite* glow;
    Picture picture;
};

}  // namespace

TEST_F(PictureTest, SavesPicturesOfTexts) {
    Write("Level 128", {.size = 60, .bold = true, .outline = 3, .shadow = {0, -4}}, {20, 530, 500, 90});
    Write("مرحله ۱۲۸", {.size = 60, .bold = true, .outline = 3, .shadow = {0, -4}}, {600, 530, 500, 90});
    // Mixes tags with a lone less-than sign, which has to stay visible as text.
    Write(
        "The quick brown fox jumps over the lazy dog. <b>Bold</b>, <i>italic</i>, <color=#ffd54a>golden</color> and "
        "<link=help>a link</link>; 5 < 6 stays.",
        {.size = 24, .alignment = TextAlignment::UpperLeft, .wrap = true}, {20, 400, 500, 120});
    Write("برای بردن این مرحله باید ۲۵ توپ قرمز و ۳ جعبهٔ TNT را در کمتر از 30 حرکت جمع کنید (لطفاً عجله نکنید!)",
          {.size = 24, .alignment = TextAlignment::UpperRight, .wrap = true}, {600, 400, 500, 120});
    Write("گچ پژ می‌خواهم سلام لا کلاه للا مؤلّف ئ ۀ ۱۲٬۳۴۵ 50%", {.size = 30},
          {600, 340, 500, 50});
    Write("AVAToWe fi 0123456789 @#&?!", {.size = 30}, {20, 340, 500, 50});
    Write("tiny 10 units: the score is 1,250 — امتیاز شما ۱٬۲۵۰", {.size = 10}, {20, 300, 500, 30});
    Write("12 units: the score is 1,250 — امتیاز شما ۱٬۲۵۰", {.size = 12}, {600, 300, 500, 30});
    Write("16 units: the score is 1,250", {.size = 16}, {20, 260, 500, 30});
    Write("خیلی بزرگ",
          {.size = 150,
           .bold = true,
           .color = Color::FromBytes(0xffcc33ff),
           .outline = 8,
           .outlineColor = Color::FromBytes(0x7a3b00ff),
           .shadow = {0, -8},
           .shadowSoftness = 10},
          {20, 20, 640, 230});
    // With a smallest size given, 60 is only the upper limit, and the text may shrink down to 10
    // to fit its rectangle.
    Write("A text that shrinks until it fits", {.size = 60, .smallestSize = 10}, {700, 150, 300, 60});
    Write("این متن آن‌قدر کوچک می‌شود تا در کادر جا شود",
          {.size = 60, .wrap = true, .smallestSize = 10}, {700, 30, 300, 100});
    Finish("texts");
}

TEST_F(PictureTest, WideOutlineOfASmallLetterLeavesItsRectangleClear) {
    Write("/", {.size = 14, .bold = true, .outline = 3}, {500, 300, 40, 40}, false);
    Finish("outline");
    // The two places are only two pixels apart, one on clear ground and one on the outline.
    // Together they show that the wide outline ends where it should, without darkening the rest of
    // the letter's rectangle.
    EXPECT_NEAR(PixelAt(517, 325).r, Color::FromBytes(groundBytes).r, 0.01f) << "upper left of the stroke";
    EXPECT_NEAR(PixelAt(519, 325).r, 0, 0.01f) << "outline";
}

TEST_F(PictureTest, SavesPicturesOfAlignments) {
    for (int i = 0; i < 9; i++) {
        const int row = i / 3;
        // Lays the nine alignments out in three columns and three rows from the top: i = 5 is row
        // 1, column 2, so its rectangle starts at x 750 and y 240.
        const Rect rect = {float(30 + i % 3 * 360), float(440 - row * 200), 340, 170};
        const auto alignment = TextAlignment(i);
        Write(std::string(NameOf(alignment)) + "\nخط دوم 2", {.size = 32, .alignment = alignment}, rect);
    }
    Finish("alignments");
}

TEST_F(PictureTest, DrawsClippedGreyAndGlowingSprites) {
    list.DrawSprite({}, *panel, {20, 560, 48, 48});
    list.DrawNinePart({}, *panel, {90, 540, 300, 70});
    list.DrawNinePart({}, *panel, {410, 540, 20, 70});
    list.DrawNinePart({}, *panel, {450, 540, 200, 70}, {.color = Color::FromBytes(0xff8888ff)});
    list.DrawNinePart({}, *panel, {670, 540, 200, 70}, {.grey = true});
    list.DrawNinePart({}, *panel, {890, 540, 200, 70}, {.color = {1, 1, 1, 0.4f}});

    const float amounts[] = {0.1f, 0.35f, 0.6f, 0.9f};
    // One group for each side to fill from, with four growing amounts in it. Groups are 180 units
    // apart and sprites 42, so i = 1 with k = 2 stands at x 284.
    for (int i = 0; i < 6; i++)
        for (int k = 0; k < 4; k++)
            list.DrawFilled({}, *panel, {float(20 + i * 180 + k * 42), 470, 40, 40}, FillFrom(i), amounts[k]);

    for (int i = 0; i < 8; i++) {
        const Matrix turned = Matrix::Placing({float(80 + i * 110), 390}, {0, 0, float(i * 12)}, {1, 1, 1});
        list.DrawSprite(turned, *panel, {-40, -40, 80, 80});
    }
    for (int i = 0; i < 8; i++) {
        // Turning about y narrows the sprite, and from i = 4 on, at 96 degrees, it is seen from
        // behind and must still be drawn.
        const Matrix flipped = Matrix::Placing({float(80 + i * 110), 290}, {0, float(i * 24), 0}, {1, 1, 1});
        list.DrawSprite(flipped, *panel, {-40, -40, 80, 80});
    }

    // Hides the fixture's window for the rest of this test; Finish still uses the real one.
    const Rect window = {40, 40, 260, 160};
    list.DrawRect({}, window, {.color = {0, 0, 0, 0.5f}});
    list.PushClip({}, window);
    const Matrix turned = Matrix::Placing({170, 120}, {0, 0, 20}, {1, 1, 1});
    // Turned by 20 degrees, the panel reaches beyond the clip on both sides, so it has to be cut
    // along lines that are not its own edges.
    list.DrawNinePart(turned, *panel, {-180, -60, 360, 120});
    TextLayout text;
    text.Set(font, "Clipped متن بریده", {.size = 44}, {-180, -60, 360, 120});
    list.DrawText(turned, text);
    list.PopClip();

    for (int i = 0; i < 3; i++) {
        const Color colors[] = {{1, 0.2f, 0.2f}, {0.2f, 1, 0.2f}, {0.3f, 0.3f, 1}};
        list.DrawSprite({}, *glow, {float(330 + i * 60), float(40 + i % 2 * 60), 140, 140},
                        {.color = colors[i], .additive = true});
    }

    std::vector<Vector2> wave;
    for (int i = 0; i <= 60; i++) wave.push_back({620 + float(i) * 4, 120 + 60 * std::sin(float(i) / 6)});
    list.DrawLine({}, wave, 8, {.color = Color::FromBytes(0xffd54aff)});
    // The second piece turns back sharply to the left, which tries the joint of a line at a narrow
    // angle.
    const std::array<Vector2, 4> corner = {{{620, 30}, {700, 30}, {660, 60}, {860, 50}}};
    list.DrawLine({}, corner, 2);
    const std::array<DrawingList::Corner, 3> triangle = {
        {{{900, 40}, {1, 0, 0}}, {{1080, 40}, {0, 1, 0}}, {{990, 200}, {0, 0, 1}}}};
    list.DrawTriangles({}, triangle);
    Finish("sprites");

    const Color ground = Color::FromBytes(groundBytes);
    // The clip spans x 40 to 300, so these places lie half a unit to either side of its left edge
    // and just beyond its right one.
    EXPECT_EQ(PixelAt(39.5f, 120), ground) << "nothing is drawn left of the clip";
    EXPECT_NE(PixelAt(40.5f, 120), ground) << "sprite is drawn inside the clip";
    EXPECT_EQ(PixelAt(300.5f, 120), ground) << "nothing is drawn right of the clip";
    EXPECT_EQ(PixelAt(1120 - 5, 5), ground);
    // The middle of the panel drawn in grey, at 670 + 100 and 540 + 35. In a colourless pixel all
    // parts are equal.
    const Color grey = PixelAt(770, 575);
    EXPECT_NEAR(grey.r, grey.g, 0.01f);
    EXPECT_NEAR(grey.g, grey.b, 0.01f);
    // The centre of the red glow, which starts at (330, 40) and is 140 wide. Its light is added,
    // so red rises strongly and blue must not fall.
    const Color light = PixelAt(400, 110);
    EXPECT_GT(light.r, ground.r + 0.5f) << "glow brightens the background";
    EXPECT_GE(light.b, ground.b) << "glow darkens no colour";
}

TEST_F(PictureTest, BatchedDrawingLooksLikeDrawingOneByOne) {
    const std::array pictures = {panel, glow, sprites.Add("large", MakePanel(1040, 300))};
    Renderer& renderer = window.GetRenderer();
    const auto draw = [&](int i) {
        // The seed depends on i alone, so both passes draw exactly the same thing for the same
        // number.
        std::minstd_rand random(unsigned(i) * 7919 + 1);
        const auto next = [&random](unsigned end) { return random() / 8 % end; };
        // Values in braces are evaluated from left to right, so the random numbers are handed out
        // in a fixed order. As arguments in parentheses their order would be left to the compiler.
        const Paint paint = {
            .color = {1, float(next(2)), 0.5f, float(next(4) + 1) / 4}, .additive = next(5) == 0, .grey = next(5) == 0};
        const Rect rect = {float(next(1100)), float(next(600)), float(next(200) + 2), float(next(200) + 2)};
        const auto kind = next(5);
        if (kind == 4) return Write("Text متن", {.size = 30, .outline = 2}, rect, false);
        if (kind == 3) return list.DrawRect(Matrix::Rotation(float(next(9))), rect, paint);
        // Kinds 0 to 2 choose one of the three pictures; 3 and 4 have returned above.
        list.DrawNinePart(Matrix::Rotation(float(next(9))), *pictures.at(kind), rect, paint);
    };
    constexpr int things = 300;
    for (int i = 0; i < things; i++) draw(i);
    Finish("many things");
    // Fewer than 200 calls for 300 things shows that batches were really joined; without this the
    // comparison below could pass with no batching at all.
    EXPECT_LT(renderer.DrawCalls(), things * 2 / 3);

    // The screen is cleared just once. Clearing the list in the loop only empties it, and what was
    // drawn before stays in the window, so the things pile up in order.
    renderer.Clear(Color::FromBytes(groundBytes));
    for (int i = 0; i < things; i++) {
        list.Clear();
        list.SetView(Matrix::Orthographic({0, 0, 1120, 630}));
        draw(i);
        renderer.Draw(list);
    }
    const Picture single = renderer.ReadPicture();
    // Every byte must match, four for each pixel. This also covers DropHidden, which only the
    // batched pass in Finish calls.
    EXPECT_EQ(std::memcmp(single.At(0, 0), picture.At(0, 0), std::size_t(picture.Width()) * picture.Height() * 4), 0);
}

TEST_F(PictureTest, LeastRecentlyDrawnSpriteIsFreedAndRestoredWhenDrawn) {
    const std::string folder = "build/pictures/sources/";
    ASSERT_TRUE(MakePanel(1040, 20).Save(folder + "large.png"));
    // At four bytes a pixel each picture takes about 4.3 million bytes, so two fit into the limit
    // and three, at about 13 million, do not.
    SpriteLibrary few(window.GetRenderer(), folder, 12'000'000);  // memory for two of the three pictures
    const std::array<const Sprite*, 3> sprites = {few.Find("large"), few.Add("made", MakePanel(1040, 200)),
                                                  few.Add("other", MakePanel(1040, 400))};
    const auto draw = [&](const Sprite* sprite) {
        for (int frame = 0; frame < 2; frame++) {  // from the second frame on it is known which parts are transparent
            list.Clear();
            list.SetView(Matrix::Orthographic({0, 0, 1120, 630}));
            list.DrawSprite({}, *sprite, {10, 10, 600, 600});
            few.LoadPixels(list, 0.05f);
        }
        Finish("memory given back");
        // Copies the pixels, because the next Finish overwrites picture.
        return std::string(reinterpret_cast<const char*>(picture.At(0, 0)),
                           std::size_t(picture.Width()) * picture.Height() * 4);
    };
    std::array<std::string, 3> seen;
    std::ranges::transform(sprites, seen.begin(), draw);
    // All three were drawn just now, so they stay although together they exceed the limit.
    for (const Sprite* sprite : sprites)
        EXPECT_TRUE(sprite->texture->IsHeld()) << "texture that was drawn recently keeps its memory";
    for (int i = 0; i < 3; i++) {
        // The list still holds only the sprite drawn last, so the other two grow older. In the
        // first round that is the third sprite: the first one is freed, and the second stays
        // because two fit.
        for (int frame = 0; frame < 100; frame++) few.LoadPixels(list, 0.1f);
        EXPECT_FALSE(sprites[i]->texture->IsHeld());
        EXPECT_TRUE(sprites[(i + 1) % 3]->texture->IsHeld());
        // Drawing the freed sprite must bring its pixels back, and makes the next one the oldest
        // for the following round. Comparing inside EXPECT_TRUE keeps a failure from printing
        // whole pictures.
        EXPECT_TRUE(draw(sprites[i]) == seen[i]);
    }
}

TEST_F(PictureTest, DrawsTheSameAfterALostContext) {
    const std::string folder = "build/pictures/sources/";
    ASSERT_TRUE(MakePanel(64, 20).Save(folder + "tile.png"));
    SpriteLibrary files(window.GetRenderer(), folder);
    list.DrawSprite({}, *files.Find("tile"), {10, 10, 100, 100});
    list.DrawSprite({}, *panel, {110, 10, 100, 100});
    Write("Still here هنوز اینجا", {}, {300, 100, 500, 100});
    files.LoadPixels(list, 0.1f);
    Finish("lost context");
    const Picture before = picture;
    window.LoseContext();
    // The list is not filled again: the same sprites and letters have to regain their textures
    // after the loss.
    files.LoadPixels(list, 0.1f);
    Finish("lost context");
    // Two empty pictures would also be equal, so this first makes sure that the middle of the tile
    // is there.
    EXPECT_NE(PixelAt(60, 60), Color::FromBytes(groundBytes));
    EXPECT_EQ(std::memcmp(before.At(0, 0), picture.At(0, 0), std::size_t(picture.Width()) * picture.Height() * 4), 0);
}
