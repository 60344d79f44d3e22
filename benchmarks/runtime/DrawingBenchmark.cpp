#include <atomic>
#include <benchmark/benchmark.h>

#include "Allocations.h"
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
    explicit Board(Renderer& renderer)
        : sprites(renderer, "assets"), font(renderer, {{"node_modules/vazirmatn/fonts/ttf/Vazirmatn-Medium.ttf"}, {}}) {
        for (int i = 0; i < 60; i++) {
            Picture picture(140, 140);
            std::fill_n(picture.At(0, 0), 140 * 140 * 4, std::uint8_t(60 + 3 * i));
            kinds.push_back(sprites.Add("tile" + std::to_string(i), std::move(picture)));
        }
        for (int i = 0; i < 60; i++)
            texts.emplace_back().Set(font, i % 2 ? "مرحله ۱۲۸ را ببر" : "Level 128: 1,250",
                                     {.size = 24, .outline = i % 4 ? 0.f : 2.f}, RectOf(i * 3));
    }

    void Fill(DrawingList& list) {
        list.Clear();
        list.SetView(Matrix::Orthographic({0, 0, 1120, 630}));
        for (int i = 0; i < 700; i++) {
            const Rect rect = RectOf(i);
            const Matrix place = Matrix::Placing(rect.Center(), {0, 0, i % 3 ? 0.f : 10.f}, {1, 1, 1});
            list.DrawSprite(place, *kinds[std::size_t(i) % kinds.size()], {-20, -20, 40, 40});
        }
        for (const TextLayout& text : texts) list.DrawText({}, text);
    }

  private:
    static Rect RectOf(int i) { return {float(i % 28) * 39 + 5, float(i / 28) * 23 + 5, 40, 40}; }

    SpriteLibrary sprites;
    Font font;
    std::vector<const Sprite*> kinds;
    std::vector<TextLayout> texts;
};

void Measure(benchmark::State& state, Renderer& renderer) {
    Board board(renderer);
    DrawingList list;
    for (int i = 0; i < 3; i++) board.Fill(list), renderer.Clear(Color::Black), renderer.Draw(list);
    long allocated = 0;
    for (auto _ : state) {
        const long before = allocations;
        board.Fill(list);
        allocated += allocations - before;
        renderer.Clear(Color::Black);
        renderer.Draw(list);
    }
    state.counters["drawCalls"] = renderer.DrawCalls();
    state.counters["allocations"] = double(allocated);
}

void BusyFrame(benchmark::State& state) {
    NullRenderer renderer;
    Measure(state, renderer);
}
BENCHMARK(BusyFrame)->Unit(benchmark::kMicrosecond);

// On a machine without graphics hardware most of this is the driver drawing in software.
void BusyFrameWithDriver(benchmark::State& state) {
    setenv("SDL_VIDEODRIVER", "offscreen", 0);
    Window window({.samples = int(state.range(0))});
    Measure(state, window.GetRenderer());
}
BENCHMARK(BusyFrameWithDriver)->ArgName("samples")->Arg(0)->Arg(4)->Unit(benchmark::kMicrosecond)->Iterations(200);

void LayOutText(benchmark::State& state) {
    NullRenderer renderer;
    Font font(renderer, {{"node_modules/vazirmatn/fonts/ttf/Vazirmatn-Medium.ttf"}, {}});
    const TextStyle style = {.size = 24, .wrap = true};
    TextLayout layout;
    int i = 0;
    for (auto _ : state)
        layout.Set(font, "برای بردن این مرحله باید ۲۵ توپ قرمز و ۳ جعبه را جمع کنید", style,
                   {0, 0, 300 + float(i++ % 2), 100});
}
BENCHMARK(LayOutText)->Unit(benchmark::kMicrosecond);

// The letters of a first screen.
void DrawLetters(benchmark::State& state) {
    NullRenderer renderer;
    for (auto _ : state) {
        Font font(renderer, {{"node_modules/vazirmatn/fonts/ttf/Vazirmatn-Medium.ttf"}, {}});
        for (char32_t c = 33; c < 127; c++) font.Find(c);
        for (char32_t c = 0xFE80; c < 0xFEFC; c++) font.Find(c);
    }
}
BENCHMARK(DrawLetters)->Unit(benchmark::kMillisecond);

}  // namespace
