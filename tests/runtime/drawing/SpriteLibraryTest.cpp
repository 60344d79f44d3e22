/*
 * Checks how sprites are found, described, replaced and given their pixels, and that pictures
 * survive saving and loading. Each test works in a folder of its own, writes pictures and settings
 * there and asks the library for sprites by their path without the extension. Expected errors are
 * announced before the call that causes them. One test uses a renderer that notes what is written
 * to a texture, as the null renderer shows nothing of the pixels.
 */
#include <cstring>
#include <fstream>
#include <gtest/gtest.h>

#include "runtime/drawing/DrawingList.h"
#include "runtime/drawing/NullRenderer.h"
#include "runtime/drawing/SpriteLibrary.h"
#include "tests/support/ExpectedErrors.h"
#include "tests/support/OwnFolder.h"

namespace {

class SpriteLibraryTest : public testing::Test {
  protected:
    // Makes the folders in between if needed. The temporary stream closes at the end of its
    // statement, so the text is in the file when this returns.
    void WriteFile(const std::string& name, std::string_view text) {
        std::filesystem::create_directories((folder / name).parent_path());
        std::ofstream(folder / name) << text;
    }

    // Each of these members is initialised from earlier ones, so their order has to stay.
    const OwnFolder own{"sprites"};
    const std::filesystem::path folder = own.Path();
    NullRenderer renderer;
    SpriteLibrary sprites{renderer, folder};
};

// Remembers the alpha in the middle of the last written picture.
class NotingRenderer : public Renderer {
  public:
    void Clear(const Color&) override {}
    void Draw(const DrawingList&) override {}
    Picture ReadPicture() override { return {}; }
    int alpha = 0;

  private:
    unsigned CreateTexture(const Texture&) override { return 1; }
    void DeleteTexture(unsigned) override {}
    void WriteTexture(const Texture&, int, int, int, int width, int height, const std::uint8_t* pixels) override {
        // Skips half the rows and half a row, then takes the fourth byte of that pixel. For 60 by
        // 30 pixels this is (15 * 60 + 30) * 4 + 3 = 3723.
        alpha = pixels[(height / 2 * width + width / 2) * 4 + 3];
    }
};

}  // namespace

TEST_F(SpriteLibraryTest, FindsPicturesWithTheirSettings) {
    ASSERT_TRUE(Picture(80, 40).Save(folder / "ui/panel.png"));
    ASSERT_TRUE(Picture(80, 40).Save(folder / "ui/plain.png"));
    WriteFile("ui/panel.json", R"({"border": [1, 2, 3, 4], "pixelsPerUnit": 4})");
    const Sprite* panel = sprites.Find("ui/panel");
    ASSERT_TRUE(panel);
    // The settings ask for 4 pixels per unit, so 80 by 40 pixels become 20 by 10 units. The plain
    // picture below has no settings and gets the usual 2, which makes 40 by 20.
    EXPECT_EQ(panel->size, Vector2(20, 10));
    EXPECT_EQ(panel->border, (Border{1, 2, 3, 4}));
    EXPECT_EQ(sprites.Find("ui/panel"), panel);

    sprites.Load("ui");
    // With the files gone, the second sprite can only come from what Load has already read.
    std::filesystem::remove_all(folder);
    const Sprite* plain = sprites.Find("ui/plain");
    ASSERT_TRUE(plain) << "sprite was loaded with its folder";
    EXPECT_EQ(plain->size, Vector2(40, 20));
    EXPECT_EQ(plain->texture, panel->texture);
}

TEST_F(SpriteLibraryTest, ReportsUnreadablePicturesOnce) {
    ExpectError("missing.png: no such picture");
    EXPECT_EQ(sprites.Find("missing"), nullptr);
    // The failure is remembered: the second search gives null again but must not report a second
    // error, as only one was announced.
    EXPECT_EQ(sprites.Find("missing"), nullptr);

    WriteFile("broken.png", "\x89PNG\r\n\x1a\n and then nothing");
    ExpectError("broken.png: not a PNG picture");
    EXPECT_EQ(sprites.Find("broken"), nullptr);

    ASSERT_TRUE(Picture(Picture::LargestSide, 1).Save(folder / "widest.png"));
    // The largest allowed side still loads and its texture must not grow beyond that limit; one
    // pixel more is refused below.
    EXPECT_EQ(sprites.Find("widest")->size.x, Picture::LargestSide / SpriteLibrary::usualPixelsPerUnit);
    EXPECT_LE(sprites.Find("widest")->texture->Width(), Picture::LargestSide);
    ASSERT_TRUE(Picture(Picture::LargestSide + 1, 1).Save(folder / "wide.png"));
    ExpectError("wide.png: not a PNG picture");
    EXPECT_EQ(sprites.Find("wide"), nullptr);

    ASSERT_TRUE(Picture(8, 8).Save(folder / "odd.png"));
    WriteFile("odd.json", R"({"pixelsPerUnit": 0})");
    ExpectError("odd.json: pixelsPerUnit");
    // Zero pixels per unit cannot give a size, so the error is reported and the usual 2 is used: 8
    // / 2 = 4.
    EXPECT_EQ(sprites.Find("odd")->size, Vector2(4, 4));
}

TEST_F(SpriteLibraryTest, ReplacedPictureKeepsItsSprite) {
    const Sprite* small = sprites.Add("avatar", Picture(100, 100), 1);
    const Rect part = small->part;
    // Whoever holds the pointer sees the new picture, since the sprite is changed in place and
    // never exchanged for another.
    EXPECT_EQ(sprites.Add("avatar", Picture(100, 100), 1), small);
    EXPECT_EQ(small->part, part) << "picture of the same size keeps its place in the texture";
    // Too wide for its old place, so the size has to follow the new picture, and again when it
    // becomes small.
    EXPECT_EQ(sprites.Add("avatar", Picture(1200, 100), 1), small);
    EXPECT_EQ(small->size, Vector2(1200, 100));
    sprites.Add("avatar", Picture(10, 10), 1);
    EXPECT_EQ(small->size, Vector2(10, 10));
}

TEST_F(SpriteLibraryTest, SpriteKeepsItsSizeAfterItsFileChanges) {
    NotingRenderer noting;
    SpriteLibrary shown(noting, folder);
    ASSERT_TRUE(Picture(20, 20).Save(folder / "car.png"));
    const Sprite* car = shown.Find("car");
    // Replaces the file between finding the sprite and loading its pixels, with another size and
    // shape.
    Picture newer(60, 30);
    std::memset(newer.At(0, 0), 255, 60 * 30 * 4);
    ASSERT_TRUE(newer.Save(folder / "car.png"));
    shown.LoadPixels(DrawingList(), 0);
    // Alpha 255 shows that the newer file was read. The sprite still measures 20 / 2 = 10 units
    // each way, not 30 by 15, so a layout made with it stays valid.
    EXPECT_EQ(noting.alpha, 255);
    EXPECT_EQ(car->size, Vector2(10, 10));
}

TEST(Picture, IsTheSameAfterSavingAndLoading) {
    Picture picture(3, 2);
    for (int i = 0; i < 6; i++) {
        // Alpha grows faster than the colours, so none exceeds it: the last pixel is 50, 0, 100,
        // 250.
        const std::array<std::uint8_t, 4> pixel = {std::uint8_t(i * 10), 0, std::uint8_t(i * 20), std::uint8_t(i * 50)};
        std::memcpy(picture.At(i % 3, i / 3), pixel.data(), 4);
    }
    const OwnFolder folder("pictures");
    const std::filesystem::path file = folder.Path() / "deep/picture.png";
    // The folder "deep" is not made by this test, so saving has to create it.
    ASSERT_TRUE(picture.Save(file));
    const std::optional<Picture> loaded = Picture::Load(file);
    ASSERT_TRUE(loaded);
    // 3 by 2 pixels of four bytes are 24 bytes.
    EXPECT_EQ(std::memcmp(loaded->At(0, 0), picture.At(0, 0), 24), 0);

    ExpectError("could not be written");
    // The parent here is a file and cannot become a folder, so saving must report an error and
    // return false.
    EXPECT_FALSE(picture.Save(file / "below a file.png"));
}
