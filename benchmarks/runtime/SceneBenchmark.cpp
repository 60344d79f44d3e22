#include <benchmark/benchmark.h>

#include "Allocations.h"
#include "runtime/drawing/NullRenderer.h"
#include "runtime/drawing/SpriteLibrary.h"
#include "runtime/interface/Canvas.h"
#include "runtime/interface/Image.h"
#include "runtime/scene/Runtime.h"
#include "runtime/scene/Scenes.h"
#include "runtime/scene/Time.h"
#include "runtime/templates/Template.h"

namespace {

// Behaves like a tile's view on a falling board: it moves, turns and fades in every frame.
class Falling : public Script {
  protected:
    void LateUpdate() override {
        Node& node = GetNode();
        const float phase = static_cast<float>(Time::Now()) + static_cast<float>(node.Index());
        node.SetPosition({100 * std::sin(phase), 100 * std::cos(phase)});
        node.SetAngle(phase * 90);
        node.Get<Image>()->SetAlpha(0.5f + 0.5f * std::sin(phase));
    }
};

struct TileScene {
    TileScene(int tiles, bool moving) {
        runtime.Sprites().Add("tile", Picture(64, 64));
        Node& canvas = Scenes::AddEmpty("Board").AddChild("Canvas");
        canvas.AddScript<Canvas>();
        for (int i = 0; i < tiles; ++i) {
            Node& tile = canvas.AddChild("tile");
            tile.SetSize({60, 60});
            tile.AddScript<Image>().SetSprite("tile");
            if (moving) tile.AddScript<Falling>();
            for (const char* part : {"shine", "shadow", "mark"}) {
                Node& node = tile.AddChild(part);
                node.SetSize({20, 20});
                node.AddScript<Image>().SetSprite("tile");
            }
        }
        for (int i = 0; i < 10; ++i) runtime.Step(1 / 60.f);
    }
    NullRenderer renderer;
    Runtime runtime{renderer};
};

// 300 tiles, flying pieces and effects, each made of four pictures and all in motion.
void BusiestBoard(benchmark::State& state) {
    TileScene board(300, true);
    allocations = 0;
    for (auto _ : state) board.runtime.Step(1 / 60.f);
    state.counters["allocations"] = benchmark::Counter(double(allocations), benchmark::Counter::kAvgIterations);
}
BENCHMARK(BusiestBoard)->Unit(benchmark::kMicrosecond);

void BoardAtRest(benchmark::State& state) {
    TileScene board(300, false);
    allocations = 0;
    for (auto _ : state) board.runtime.Step(1 / 60.f);
    state.counters["allocations"] = benchmark::Counter(double(allocations), benchmark::Counter::kAvgIterations);
}
BENCHMARK(BoardAtRest)->Unit(benchmark::kMicrosecond);

const RuntimeOptions Gallery = {.assets = "tests/runtime/interface/assets",
                                .fonts = {{"node_modules/vazirmatn/fonts/ttf/Vazirmatn-Medium.ttf"}, {}}};

// About 50 nodes, with every kind of control.
void OpenTemplate(benchmark::State& state) {
    NullRenderer renderer;
    Runtime runtime(renderer, Gallery);
    for (const char* shape : {"shapes/panel", "shapes/disc", "shapes/glow"})
        runtime.Sprites().Add(shape, Picture(64, 64));
    Node& scene = Scenes::AddEmpty("Scene");
    const Ptr<const Template> gallery = Template::Find("Gallery");
    for (auto _ : state) {
        gallery->Place(scene)->Destroy();
        runtime.Step(1 / 60.f);
    }
}
BENCHMARK(OpenTemplate)->Unit(benchmark::kMicrosecond);

// A list of a thousand rows, each of four nodes, that moves in every frame.
void ScrollingList(benchmark::State& state) {
    NullRenderer renderer;
    Runtime runtime(renderer, Gallery);
    for (const char* shape : {"shapes/panel", "shapes/disc", "shapes/glow"})
        runtime.Sprites().Add(shape, Picture(64, 64));
    Node& canvas = Scenes::AddEmpty("Scene").AddChild("Canvas");
    canvas.AddScript<Canvas>();
    const Ptr<Node> gallery = Template::Find("Gallery")->Place(canvas);
    Node& content = *gallery->FindNode("list")->FindNode("content");
    for (int i = 0; i < 1000; ++i) content.ChildAt(0).Copy(content).SetActive(true);
    runtime.Step(1 / 60.f);
    float place = 0;
    for (auto _ : state) {
        content.SetAnchoredPosition({0, place += 1});
        runtime.Step(1 / 60.f);
    }
}
BENCHMARK(ScrollingList)->Unit(benchmark::kMicrosecond);

void CopyAndDestroy(benchmark::State& state) {
    TileScene board(1, false);
    Node& canvas = *Scenes::FindNode("Canvas");
    Node& tile = canvas.ChildAt(0);
    for (auto _ : state) {
        for (int i = 0; i < 100; ++i) tile.Copy(canvas).Destroy();
        board.runtime.Step(1 / 60.f);
    }
}
BENCHMARK(CopyAndDestroy)->Unit(benchmark::kMicrosecond);

}  // namespace
