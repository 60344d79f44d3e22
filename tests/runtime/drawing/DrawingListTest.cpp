/*
 * Checks the vertices and batches that a drawing list makes from clips, sprites, rectangles and
 * text, with a renderer that needs no window. The tests draw into a view of 100 by 100 units and
 * turn the vertices back into units to compare areas. A test that reuses the list calls Clear and
 * then SetView again before it draws. The last test counts memory allocations through hooks of the
 * sanitizer runtime.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "runtime/drawing/DrawingList.h"
#include "runtime/drawing/Font.h"
#include "runtime/drawing/NullRenderer.h"
#include "runtime/drawing/SpriteLibrary.h"
#include "runtime/drawing/TextLayout.h"
#include "runtime/drawing/Texture.h"

// Declared here by hand and defined by the sanitizer runtime, so this file links only in a build
// that includes one.
extern "C" int __sanitizer_install_malloc_and_free_hooks(void (*allocated)(const volatile void*, std::size_t),
                                                         void (*freed)(const volatile void*));

namespace {

// Holds a list whose view maps 0 to 100 units onto the -1 to 1 range of the vertices, which is
// what Drawn relies on.
class DrawingListTest : public testing::Test {
  protected:
    DrawingListTest() { list.SetView(Matrix::Orthographic({0, 0, 100, 100})); }

    // The area that was drawn, in the view's units.
    Rect Drawn() const {
        // The minimum and maximum of an empty range are undefined, so a list that drew nothing
        // gives an empty rectangle.
        if (list.Vertices().empty()) return {};
        const auto [left, right] = std::ranges::minmax(list.Vertices(), {}, &DrawingList::Vertex::x);
        const auto [bottom, top] = std::ranges::minmax(list.Vertices(), {}, &DrawingList::Vertex::y);
        // Vertices run from -1 to 1 across 100 units: -0.6 becomes (-0.6 + 1) * 50 = 20. Sizes are
        // differences, so they are only scaled.
        return {(left.x + 1) * 50, (bottom.y + 1) * 50, (right.x - left.x) * 50, (top.y - bottom.y) * 50};
    }

    // Comes before the library, which is constructed with it and has to be destroyed first.
    NullRenderer renderer;
    SpriteLibrary sprites{renderer, "assets"};
    DrawingList list;
};

void ExpectNear(const Rect& actual, const Rect& expected) {
    EXPECT_NEAR(actual.x, expected.x, 0.001f);
    EXPECT_NEAR(actual.y, expected.y, 0.001f);
    EXPECT_NEAR(actual.width, expected.width, 0.001f);
    EXPECT_NEAR(actual.height, expected.height, 0.001f);
}

// A global, because the hook is a plain function pointer and its lambda can capture nothing.
int allocations = 0;

}  // namespace

TEST_F(DrawingListTest, ClipsCutOffEverythingOutside) {
    list.PushClip({}, {10, 10, 50, 50});
    // Clips intersect: the first spans 10 to 60 both ways, the second 20 to 120 by 0 to 30 after
    // its move. What remains is 20 to 60 by 10 to 30.
    list.PushClip(Matrix::Translation({20, 0}), {0, 0, 100, 30});
    list.DrawRect({}, {0, 0, 100, 100});
    ExpectNear(Drawn(), {20, 10, 40, 20});
    // This rectangle ends at 20, just where the clip begins. Touching the edge counts as hidden,
    // and one more unit does not.
    EXPECT_TRUE(list.IsHidden({}, {0, 0, 20, 100}));
    EXPECT_FALSE(list.IsHidden({}, {0, 0, 21, 100}));
    list.PopClip();
    list.DrawRect({}, {0, 0, 100, 100});
    // The first rectangle is still in the list, but it lies within the larger area that the outer
    // clip leaves.
    ExpectNear(Drawn(), {10, 10, 50, 50});

    list.Clear();
    list.SetView(Matrix::Orthographic({0, 0, 100, 100}));
    list.PushClip({}, {10, 10, 50, 50});
    list.DrawRect({}, {70, 0, 10, 100});
    EXPECT_TRUE(list.Vertices().empty());
}

TEST_F(DrawingListTest, ClippedSpriteKeepsItsTextureCoordinates) {
    const Sprite* sprite = sprites.Add("sprite", Picture(64, 64));
    list.PushClip({}, {25, 0, 75, 100});
    list.DrawSprite({}, *sprite, {0, 0, 100, 100});
    const auto [left, right] = std::ranges::minmax(list.Vertices(), {}, &DrawingList::Vertex::u);
    // The clip cuts a quarter off the left of the sprite, so the texture has to start a quarter in
    // as well. Otherwise the picture would be squeezed instead of cut.
    EXPECT_FLOAT_EQ(left.u, sprite->part.x + sprite->part.width / 4);
    EXPECT_FLOAT_EQ(right.u, sprite->part.Right());
}

TEST_F(DrawingListTest, FillsSpritesFromTheGivenSide) {
    const Sprite* sprite = sprites.Add("sprite", Picture(64, 64));
    const struct {
        FillFrom from;
        float amount;
        Rect drawn;
    } cases[] = {
        {FillFrom::Left, 0.25f, {0, 0, 25, 100}},       {FillFrom::Right, 0.25f, {75, 0, 25, 100}},
        {FillFrom::Bottom, 0.25f, {0, 0, 100, 25}},     {FillFrom::Top, 0.25f, {0, 75, 100, 25}},
        {FillFrom::Clockwise, 0.25f, {50, 50, 50, 50}}, {FillFrom::CounterClockwise, 0.5f, {0, 0, 50, 100}},
        {FillFrom::Clockwise, 7, {0, 0, 100, 100}},     {FillFrom::Left, -1, {}},
    };
    // Circular fills start at the top: a clockwise quarter covers the upper right, and half the
    // other way the left side. Amounts beyond the range count as full or empty, so 7 fills
    // everything and -1 draws nothing.
    for (const auto& [from, amount, drawn] : cases) {
        SCOPED_TRACE(int(from));
        list.Clear();
        list.SetView(Matrix::Orthographic({0, 0, 100, 100}));
        list.DrawFilled({}, *sprite, {0, 0, 100, 100}, from, amount);
        ExpectNear(Drawn(), drawn);
    }
}

TEST_F(DrawingListTest, NinePartBorderShrinksInASmallRectangle) {
    const Sprite* sprite = sprites.Add("panel", Picture(40, 40), 1, {10, 10, 10, 10});
    list.DrawNinePart({}, *sprite, {0, 0, 10, 50});
    std::vector<float> xs;
    for (const DrawingList::Vertex& vertex : list.Vertices()) xs.push_back((vertex.x + 1) * 50);
    // Two borders of 10 do not fit into a width of 10, so each shrinks to 5 and they meet in the
    // middle.
    EXPECT_THAT(xs, testing::Contains(testing::FloatNear(5, 0.001f)));
    ExpectNear(Drawn(), {0, 0, 10, 50});
}

TEST_F(DrawingListTest, SpritesShareABatchUnlessAnotherLiesBetween) {
    const auto draw = [this](std::string_view name, int size, Vector2 place) {
        list.DrawSprite({}, *sprites.Add(name, Picture(size, 20)), {place.x, place.y, 8, 8});
    };
    for (int i = 0; i < 100; i++) draw(std::to_string(i), 100, {0, 0});
    EXPECT_EQ(list.Batches().size(), 1u) << "all sprites fit into one texture";

    // Large and small sprites alternate but lie in separate rows, y 20 to 28 and 40 to 48. As
    // nothing overlaps, each small one may join the earlier batch despite the large ones drawn in
    // between.
    for (float x = 0; x < 100; x += 10) {
        draw("large", 1500, {x, 20});
        draw("small", 100, {x, 40});
    }
    EXPECT_EQ(list.Batches().size(), 2u);
    // Covers y 25 to 33 and so overlaps the large sprite at x 50. Joining the earlier batch would
    // put it underneath.
    draw("small", 100, {50, 25});
    EXPECT_EQ(list.Batches().size(), 3u) << "small sprite above a large one needs its own batch";
}

TEST_F(DrawingListTest, OpaqueFullScreenRectangleHidesEverythingBelow) {
    const Sprite* sprite = sprites.Add("sprite", Picture(64, 64));
    const struct {
        Rect rect;
        Paint paint;
        std::size_t batches;
        float angle = 0;
    } cases[] = {
        {{-5, 0, 120, 100}, {.color = Color::Black}, 0},
        {{-5, 0, 120, 100}, {.color = Color::Black}, 2, 0.02f},  // a corner stays uncovered
        {{1, 0, 99, 100}, {.color = Color::Black}, 2},
        {{0, 0, 100, 100}, {.color = {0, 0, 0, 0.9f}}, 2},
        {{0, 0, 100, 100}, {.additive = true}, 2},
    };
    // Only an opaque rectangle that covers the whole view becomes the background and removes what
    // is below. One that leaves a strip at the left, lets a tenth shine through or adds its light
    // must keep both batches.
    for (const auto& [rect, paint, batches, angle] : cases) {
        list.Clear();
        list.SetView(Matrix::Orthographic({0, 0, 100, 100}));
        list.DrawSprite({}, *sprite, {0, 0, 50, 50});
        list.DrawRect(Matrix::Rotation(angle), rect, paint);
        EXPECT_EQ(list.Batches().size(), batches);
        EXPECT_EQ(list.Background().has_value(), batches == 0);
    }
}

TEST_F(DrawingListTest, TextBendsAroundACircle) {
    Font font(renderer, {{"node_modules/vazirmatn/fonts/ttf/Vazirmatn-Medium.ttf"}, {}});
    const auto drawnWith = [&](float arc) {
        TextLayout text;
        text.Set(font, "Persian letters stay joined", {.size = 4, .arc = arc}, {0, 0, 100, 100});
        list.Clear();
        list.SetView(Matrix::Orthographic({0, 0, 100, 100}));
        list.DrawText({}, text);
        return Drawn();
    };
    const Rect straight = drawnWith(0), half = drawnWith(180);
    EXPECT_NEAR(half.Top(), straight.Top(), 1) << "middle of the bent text stays on top";
    // Text bent over 180 degrees forms a half circle, so its length is pi times the radius. A text
    // 50 units long becomes about 31.8 wide and 15.9 high; the tolerance leaves room for the
    // height of the letters.
    EXPECT_NEAR(half.width, straight.width * 2 / 3.14159f, 5);
    EXPECT_NEAR(half.height, straight.width / 3.14159f, 5);
}

TEST_F(DrawingListTest, RepeatedFrameAllocatesNoMemory) {
    const Sprite* sprite = sprites.Add("panel", Picture(40, 40), 1, {10, 10, 10, 10});
    Font font(renderer, {{"node_modules/vazirmatn/fonts/ttf/Vazirmatn-Medium.ttf"}, {}});
    TextLayout text;
    auto draw = [&] {
        list.Clear();
        list.SetView(Matrix::Orthographic({0, 0, 100, 100}));
        list.PushClip({}, {10, 10, 80, 80});
        list.DrawNinePart(Matrix::Rotation(5), *sprite, {0, 0, 90, 90});
        // The text is set anew in each frame and is too long for the buffer inside a string, so a
        // copy of it would show up as an allocation.
        text.Set(font, "A text that is much longer than what a std::string keeps in itself", {.outline = 1},
                 {0, 0, 100, 100});
        list.DrawText({}, text);
        list.PopClip();
        renderer.Draw(list);
    };
    // The first frame may allocate, as buffers grow and letters are prepared. Only the second one
    // is counted.
    draw();
    __sanitizer_install_malloc_and_free_hooks([](const volatile void*, std::size_t) { allocations++; },
                                              [](const volatile void*) {});
    allocations = 0;
    draw();
    EXPECT_EQ(allocations, 0);
    // Proves that the hook works, since a zero above would also come from a hook that is never
    // called. The counter is not reset, so the passing check before it must not allocate either.
    delete new int;
    EXPECT_EQ(allocations, 1) << "allocations are counted";
}
