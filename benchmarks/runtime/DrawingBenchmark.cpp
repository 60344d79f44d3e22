/*
 * Times how a frame's drawing list is filled and drawn, and how text is laid out and letters are
 * made. A scene prepares its pictures for a renderer and refills the list on request; a shared
 * loop fills, clears, draws and, if there is a window, swaps, while it counts what filling
 * allocates. The busy board runs with a renderer that needs no window, and both scenes also run in
 * a real one.
 */
#include <atomic>
#include <benchmark/benchmark.h>

#include "Allocations.h"
#include "kit/Ptr.h"
#include "runtime/drawing/DrawingList.h"
#include "runtime/drawing/Font.h"
#include "runtime/drawing/NullRenderer.h"
#include "runtime/drawing/SpriteLibrary.h"
#include "runtime/drawing/TextLayout.h"
#include "runtime/drawing/Window.h"

namespace {

// A busy board: 700 pictures of 60 kinds, many of them turned, and 60 texts above them.
class Board {
  public:
    // Makes pictures and texts once, so that Fill holds only the work of a frame.
    explicit Board(Renderer& renderer)
        : sprites(renderer, "assets"), font(renderer, {{"node_modules/vazirmatn/fonts/ttf/Vazirmatn-Medium.ttf"}, {}}) {
        for (int i = 0; i < 60; i++) {
            Picture picture(140, 140);
            // Four bytes for each of 140 x 140 pixels. The value runs from 60 to 237 for i = 59,
            // so it fits a byte and differs for each kind.
            std::fill_n(picture.At(0, 0), 140 * 140 * 4, std::uint8_t(60 + 3 * i));
            kinds.push_back(sprites.Add("tile" + std::to_string(i), std::move(picture)));
        }
        // Odd texts run from right to left, even ones from left to right. Every fourth, 15 in all,
        // has an outline.
        for (int i = 0; i < 60; i++)
            texts.emplace_back().Set(font, i % 2 ? "مرحله ۱۲۸ را ببر" : "Level 128: 1,250",
                                     {.size = 24, .outline = i % 4 ? 0.f : 2.f}, RectOf(i * 3));
    }

    void Fill(DrawingList& list) {
        list.Clear();
        list.SetView(Matrix::Orthographic({0, 0, 1120, 630}));
        for (int i = 0; i < 700; i++) {
            const Rect rect = RectOf(i);
            // Every third picture is turned.
            const Matrix place = Matrix::Placing(rect.Center(), {0, 0, i % 3 ? 0.f : 10.f}, {1, 1, 1});
            // The rectangle is centred on the origin, so the picture turns about its own middle
            // before the matrix moves it into place.
            list.DrawSprite(place, *kinds[std::size_t(i) % kinds.size()], {-20, -20, 40, 40});
        }
        for (const TextLayout& text : texts) list.DrawText({}, text);
    }

  private:
    // Places 28 squares per row, 39 apart. The row needs the integer division before the
    // conversion: i = 30 is column 2 of row 1, at 83, 28. The last of 700 begins at 1058, 557 and
    // still fits the view. Rows are only 23 apart and squares 40 high, so neighbours overlap.
    static Rect RectOf(int i) { return {float(i % 28) * 39 + 5, float(i / 28) * 23 + 5, 40, 40}; }

    SpriteLibrary sprites;
    Font font;
    // Points to sprites of the library, which is declared earlier and therefore outlives this
    // list.
    std::vector<const Sprite*> kinds;
    std::vector<TextLayout> texts;
};

// A story scene in the town: houses on lawns, most of their pictures transparent at the edges, and somebody who speaks
// in front of them.
class Town {
  public:
    // The pictures come from files here, and Fill uses what Find returns without a check, so all
    // the names in its table must be there.
    explicit Town(Renderer& renderer) : sprites(renderer, "build/drawings") {}

    void Fill(DrawingList& list) {
        // The order is the drawing order: grounds first, then the buildings, and the speaker with
        // the panel last, above them.
        static constexpr struct {
            const char* picture;
            Rect rect;
        } Seen[] = {
            {"map/green-lawn-dark-ground", {916, 365, 479, 212}},
            {"map/green-lawn-dark-ground", {345, 291, 479, 212}},
            {"map/green-lawn-dark-ground", {188, 143, 479, 212}},
            {"map/green-lawn-dry-ground", {878, 269, 482, 212}},
            {"map/green-lawn-dry-ground", {133, 539, 482, 212}},
            {"map/green-lawn-light-ground", {758, 210, 482, 212}},
            {"map/square-old-ground", {-317, -181, 1112, 568}},
            {"map/bakery-old-ground", {384, 229, 535, 273}},
            {"map/post-office-old-ground", {774, 34, 572, 286}},
            {"map/fountain-old-ground", {68, 8, 341, 179}},
            {"map/lantern-ropes-old-ground", {-339, -211, 1246, 454}},
            {"map/tree-fruit", {949, 380, 189, 214}},
            {"map/post-office-old", {831, 69, 462, 516}},
            {"map/bakery-old", {421, 253, 463, 497}},
            {"map/oven-old", {136, 412, 206, 257}},
            {"map/fountain-old", {77, 16, 324, 264}},
            {"map/lantern-ropes-old", {-367, -199, 1193, 557}},
            {"people/brisquel/portrait-body-letter", {46, 0, 308, 268}},
            {"people/brisquel/portrait-head", {122, 238, 136, 172}},
            {"ui/panel", {220, 34, 680, 170}},
        };
        list.Clear();
        list.SetView(Matrix::Orthographic({0, 0, 1120, 630}));
        // Covers the whole view, so no part of the frame keeps only the clear colour.
        list.DrawRect({}, {0, 0, 1120, 630}, {.color = Color::FromBytes(0x8cc850ff)});
        for (const auto& [picture, rect] : Seen) list.DrawSprite({}, *sprites.Find(picture), rect);
        // Comes after the last sprite, when everything that can cover a picture is in the list,
        // and before the pixels are loaded for that list.
        list.DropHidden();
        sprites.LoadPixels(list, 0);
    }

  private:
    SpriteLibrary sprites;
};

// Runs one scene with the given renderer. The window may be null, and then nothing is swapped.
template <class Scene>
void Measure(benchmark::State& state, Renderer& renderer, Ptr<Window> window = {}) {
    Scene scene(renderer);
    DrawingList list;
    const auto draw = [&] {
        renderer.Clear(Color::Black);
        renderer.Draw(list);
        if (window) window->Swap();
    };
    // Three untimed frames let work that happens only at first use, such as loading and growing
    // buffers, stay out of the result.
    for (int i = 0; i < 3; i++) scene.Fill(list), draw();
    long allocated = 0;
    for (auto _ : state) {
        // Only Fill lies between the two readings, so allocations by the renderer do not count.
        const long before = allocations;
        scene.Fill(list);
        allocated += allocations - before;
        draw();
    }
    state.counters["drawCalls"] = renderer.DrawCalls();
    // The sum over all iterations, not an average, so even a single allocation shows.
    state.counters["allocations"] = double(allocated);
}

void BusyFrame(benchmark::State& state) {
    NullRenderer renderer;
    Measure<Board>(state, renderer);
}
BENCHMARK(BusyFrame)->Unit(benchmark::kMicrosecond);

// Without a graphics card the driver draws on all processor cores. Their total time also shows how much work a phone's
// graphics unit would have.
template <class Scene>
void Drawn(benchmark::State& state) {
    // Must be set before the window is made. The final 0 keeps a driver that the environment
    // already names.
    setenv("SDL_VIDEODRIVER", "offscreen", 0);
    Window window({.samples = int(state.range(0))});
    // The scene lives inside Measure, so its pictures are released while the window and its
    // renderer still exist.
    Measure<Scene>(state, window.GetRenderer(), &window);
}
void Measured(benchmark::internal::Benchmark* drawn) {
    // Runs each scene with 0 and with 4 samples, for 200 frames each. Processor time is taken for
    // the whole process, because the main thread's alone would miss drawing done on other threads.
    drawn->ArgName("samples")->Arg(0)->Arg(4)->Unit(benchmark::kMillisecond)->Iterations(200)->MeasureProcessCPUTime();
}
BENCHMARK(Drawn<Board>)->Apply(Measured);
BENCHMARK(Drawn<Town>)->Apply(Measured);

void LayOutText(benchmark::State& state) {
    NullRenderer renderer;
    Font font(renderer, {{"node_modules/vazirmatn/fonts/ttf/Vazirmatn-Medium.ttf"}, {}});
    const TextStyle style = {.size = 24, .wrap = true};
    TextLayout layout;
    // Makes the width alternate between 300 and 301, so no call repeats the input of the call
    // before.
    int i = 0;
    for (auto _ : state)
        layout.Set(font, "برای بردن این مرحله باید ۲۵ توپ قرمز و ۳ جعبه را جمع کنید", style,
                   {0, 0, 300 + float(i++ % 2), 100});
}
BENCHMARK(LayOutText)->Unit(benchmark::kMicrosecond);

// Draws the letters that the first screens need.
void DrawLetters(benchmark::State& state) {
    NullRenderer renderer;
    for (auto _ : state) {
        // A new font each time, so no letter is left from the last iteration. Opening the font is
        // part of the time.
        Font font(renderer, {{"node_modules/vazirmatn/fonts/ttf/Vazirmatn-Medium.ttf"}, {}});
        // The 94 visible ASCII characters, from 33 to 126.
        for (char32_t c = 33; c < 127; c++) font.Find(c);
        // 124 code points of the Arabic presentation forms, where a letter has separate shapes for
        // its places in a word.
        for (char32_t c = 0xFE80; c < 0xFEFC; c++) font.Find(c);
    }
}
BENCHMARK(DrawLetters)->Unit(benchmark::kMillisecond);

}  // namespace
