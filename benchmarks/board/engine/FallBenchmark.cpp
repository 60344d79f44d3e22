/*
 * Times how a 9 x 9 board refills by tile sources and physics alone. A board starts without tiles,
 * lets the sources in row 0 fill it and runs frames until no tile stack is locked. One benchmark
 * then keeps breaking three tiles and running to rest again, the other times single updates of the
 * full board. Both create the services before the board, so the services also outlive it.
 */
#include <benchmark/benchmark.h>
#include <memory>

#include "board/engine/GameplaySystemRule.h"
#include "board/engine/PhysicsSystem.h"
#include "board/engine/TileSourceSystem.h"
#include "board/model/factories/MainCellAtttachmentFactory.h"
#include "board/model/factories/MainCellFactory.h"
#include "board/model/factories/MainTileFactory.h"
#include "foundation/base/BasicEventManager.h"

namespace {

struct Free : LifeConsumer {
    void ConsumeLife() override {}
};

constexpr GameplaySystemRule fallRules[] = {Rule<TileSourceSystem>(), Rule<PhysicsSystem>()};

// 9 x 9 beads that fall and are refilled, without any other rule.
struct FallingBoard {
    FallingBoard() {
        MainCellFactory cells;
        MainCellAtttachmentFactory attachments;
        for (int y = 0; y < 9; ++y)
            for (int x = 0; x < 9; ++x) {
                CellStack& square = cells.CreateCellStack(x, y);
                square.Push(cells.CreateGroundCell());
                if (y == 0) square.Attach(attachments.CreateColoredBeadTileSource());
                squares.Set({x, y}, square);
            }
        controller.Setup(memory.New<GameBoard>(squares), life, DifficultyLevel::Normal);
        TileSourceSystem& sources = *controller.GetSystem<TileSourceSystem>();
        sources.AddGenerationCondition<ColoredBeadTileSource>(isEmpty);
        // The five colours get the same chance, so none is favoured.
        for (int color = 1; color <= 5; ++color) sources.SetColorGenerationChance(static_cast<TileColor>(color), 1);
        controller.Start();
        RunUntilRest();
    }
    void RunUntilRest() {
        // The update comes before the check, so at least one frame runs even if nothing is locked
        // at the time of the call.
        do {
            controller.Update(1 / 60.0f);
            ++frames;
        } while (memory.activity.lockedTileStacks > 0);
    }
    void RemoveARow() {
        // The upper bound is excluded: x is at most 6, so x + 2 is at most 8, the last column.
        const int x = memory.random.Range(0, 7);
        const int y = memory.random.Range(0, 9);
        // Each of the three squares must hold a tile stack, so the board has to be full and at
        // rest before this call.
        for (int i = 0; i < 3; ++i) squares(x + i, y)->CurrentTileStack()->Destroy();
    }

    LevelMemory memory;
    CellStackBoard squares{9, 9};
    Free life;
    EmptinessTileSourceGenerationConditinon isEmpty;
    // Made inside the memory, so the memory has to be declared above it.
    GameplayController& controller = memory.New<GameplayController>(memory, fallRules);
    int frames = 0;
};

struct Services {
    Services() {
        ServiceLocator::Init();
        ServiceLocator::Register(events);
        ServiceLocator::Register(tiles);
    }
    BasicEventManager events;
    MainTileFactory tiles;
};

// Removes three tiles and runs until the board is full again and at rest.
void Refill(benchmark::State& state) {
    const Services services;
    auto board = std::make_unique<FallingBoard>();
    int refills = 0;
    double frames = 0;
    for (auto _ : state) {
        // Building a board also fills it, which takes many frames, so the clock stands still
        // meanwhile.
        if (++refills % 100 == 0) {
            state.PauseTiming();
            board = std::make_unique<FallingBoard>();
            state.ResumeTiming();
        }
        board->RemoveARow();
        // The board counts frames from its construction on, so only the difference belongs to this
        // refill.
        const int before = board->frames;
        board->RunUntilRest();
        frames += board->frames - before;
    }
    state.counters["frames"] = benchmark::Counter(frames, benchmark::Counter::kAvgIterations);
    // Inverting the rate gives time divided by frames: 600 frames in 0.3 s show as 0.0005 s.
    state.counters["s/frame"] = benchmark::Counter(frames, benchmark::Counter::kIsRate | benchmark::Counter::kInvert);
}
BENCHMARK(Refill);

void FrameOfAFullBoard(benchmark::State& state) {
    const Services services;
    FallingBoard board;
    for (auto _ : state) board.controller.Update(1 / 60.0f);
}
BENCHMARK(FrameOfAFullBoard);

}  // namespace
