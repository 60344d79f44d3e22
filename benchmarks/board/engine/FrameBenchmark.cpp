#include <benchmark/benchmark.h>

#include "board/engine/GameplaySystemRule.h"
#include "board/engine/Records.h"

namespace {

// Like most systems, it has nothing to do until something is hit.
struct Mechanic : GameplaySystem {
    explicit Mechanic(GameplayController& gameplayController) : GameplaySystem(gameplayController) {
        SleepUnlessWritten(hits);
    }
    void Update(float dt) override {
        for (Ptr<Tile> tile : hits.tilesStartedBeingHit) benchmark::DoNotOptimize(tile);
    }
    AppliedHitsData& hits = GetFrameData<AppliedHitsData>();
};

struct Resting : GameplaySystem {
    using GameplaySystem::GameplaySystem;
    void Update(float dt) override { stability.wasStableLastChecked = true; }
    StabilityData& stability = GetFrameData<StabilityData>();
};

// A frame of a level at rest: one system works, 84 others have nothing to do.
void FrameAtRest(benchmark::State& state) {
    std::vector<GameplaySystemRule> rules(84, Rule<Mechanic>());
    rules.insert(rules.begin(), Rule<Resting>());
    LevelMemory memory;
    CellStackBoard squares(1, 1);
    squares.Set({0, 0}, memory.New<CellStack>(0, 0));
    struct : LifeConsumer {
        void ConsumeLife() override {}
    } life;
    GameplayController& controller = memory.New<GameplayController>(memory, rules);
    controller.Setup(memory.New<GameBoard>(squares), life, DifficultyLevel::Normal);
    controller.SetLetsSystemsSleep(state.range(0));
    for (auto _ : state) controller.Update(1 / 60.0f);
}
BENCHMARK(FrameAtRest)->ArgName("sleeping")->Arg(0)->Arg(1);

}  // namespace
