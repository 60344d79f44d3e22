#include <benchmark/benchmark.h>

#include "../Allocations.h"
#include "runtime/drawing/NullRenderer.h"
#include "runtime/drawing/SpriteLibrary.h"
#include "runtime/interface/Image.h"
#include "runtime/motion/Rig.h"
#include "runtime/motion/Tween.h"
#include "runtime/motion/Tweens.h"
#include "runtime/scene/Node.h"
#include "runtime/scene/Runtime.h"
#include "runtime/scene/Scenes.h"

namespace {

constexpr int Count = 500;

// Whole frames in which everything moves, and the same frames without movement.
void Frames(benchmark::State& state, bool move) {
    NullRenderer renderer;
    Runtime runtime(renderer);
    Node& scene = Scenes::AddEmpty("Scene");
    for (int i = 0; i < Count; ++i) {
        Node& node = scene.AddChild("node");
        if (move) MoveTo(node, {100, 100}, 0.5f).SetLoops(-1, Loop::BackAndForth).SetEase(Ease::OutBack);
    }
    runtime.Step(1 / 60.f);
    allocations = 0;
    for (auto _ : state) runtime.Step(1 / 60.f);
    state.counters["allocations"] = benchmark::Counter(double(allocations), benchmark::Counter::kAvgIterations);
}
void FrameWith500Tweens(benchmark::State& state) { Frames(state, true); }
void SameFrameAtRest(benchmark::State& state) { Frames(state, false); }
BENCHMARK(FrameWith500Tweens)->Unit(benchmark::kMicrosecond);
BENCHMARK(SameFrameAtRest)->Unit(benchmark::kMicrosecond);

void Start500Tweens(benchmark::State& state) {
    NullRenderer renderer;
    Runtime runtime(renderer);
    Node& node = Scenes::AddEmpty("Scene");
    for (auto _ : state) {
        for (int i = 0; i < Count; ++i) ScaleTo(node, 2, 0);
        runtime.Step(1 / 60.f);
    }
}
BENCHMARK(Start500Tweens)->Unit(benchmark::kMicrosecond);

void FrameWith50Rigs(benchmark::State& state) {
    NullRenderer renderer;
    Runtime runtime(renderer);
    Node& scene = Scenes::AddEmpty("Scene");
    for (const char* name : {"tail", "body", "wing", "head", "eye", "eye-shut"})
        runtime.Sprites().Add(std::string("figures/bird/") + name, Picture(20, 10));
    for (int i = 0; i < 50; ++i) {
        Rig& rig = scene.AddChild("bird").AddScript<Rig>();
        rig.SetFile("figures/bird");
        rig.Play("idle", {.loop = true});
    }
    for (auto _ : state) runtime.Step(1 / 60.f);
}
BENCHMARK(FrameWith50Rigs)->Unit(benchmark::kMicrosecond);

}  // namespace
