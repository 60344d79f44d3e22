/*
 * Times the work around a move on a board that stands still: finding matches, refreshing the
 * shared matching data, hinting and listing the possible moves. The board is filled with beads so
 * that no three alike lie in a line, then handed to a controller. The benchmarks never update that
 * controller; they fetch one system or shared object from it and call it directly, so other
 * systems add nothing to the time. Where a change is needed, they fake one between calls.
 */
#include <array>
#include <benchmark/benchmark.h>

#include "board/engine/GameplaySystemRule.h"
#include "board/engine/HintingSystem.h"
#include "board/engine/MatchDetectionSystem.h"
#include "board/engine/MatchingBoard.h"
#include "board/engine/PossibleMoves.h"
#include "board/engine/Records.h"
#include "board/engine/SwapExecutionSystem.h"
#include "board/model/factories/MainCellFactory.h"
#include "board/model/factories/MainTileFactory.h"

namespace {

// Does nothing, so the time of hinting holds no presentation work.
struct NoHints : HintingPresentationHandler {
    void Apply(const Hint&) override {}
    void Stop() override {}
};

constexpr GameplaySystemRule moveRules[] = {Rule<HintingSystem>(), Rule<SwapExecutionSystem>(),
                                            Rule<MatchDetectionSystem>()};

// A board of 9 x 9 beads in five colours, without a match.
struct Board {
    Board() {
        MainTileFactory tiles;
        MainCellFactory cells;
        for (int y = 0; y < 9; ++y)
            for (int x = 0; x < 9; ++x) {
                CellStack& square = cells.CreateCellStack(x, y);
                square.Push(cells.CreateGroundCell());
                TileStack& tileStack = tiles.CreateTileStack();
                tileStack.Push(tiles.CreateCleanColoredBeadTile(ColorAt(x, y)));
                square.SetCurrnetTileStack(tileStack);
                squares.Set({x, y}, square);
            }
        controller.AddPresentationHandler(hints);
        controller.Setup(memory.New<GameBoard>(squares), life, DifficultyLevel::Normal);
    }
    // Draws colours until one makes no run of three. Only the squares to the left and in the rows
    // before are checked, because the board is filled row by row and the others have no colour
    // yet. At most two colours can be barred, so the loop ends: with 2, 2 beside the square and 4,
    // 4 before it in the column, 1, 3 and 5 remain.
    TileColor ColorAt(int x, int y) {
        for (;;) {
            // The upper bound is excluded, which gives 1 to 5.
            const int color = memory.random.Range(1, 6);
            colors[y][x] = color;
            const bool isRow = x > 1 && colors[y][x - 1] == color && colors[y][x - 2] == color;
            const bool isColumn = y > 1 && colors[y - 1][x] == color && colors[y - 2][x] == color;
            if (!isRow && !isColumn) return static_cast<TileColor>(color);
        }
    }
    // Marks the board as changed, as if something had moved.
    void Touch() {
        // Released at once, so the square is not left locked for the next iteration.
        LockState& lock = *squares(4, 4)->componentCache.lockState;
        lock.LockBy<KeyType>();
        lock.Release();
    }

    LevelMemory memory;
    // The chosen colours by row and then column, so that ColorAt can compare neighbours without
    // asking the tiles.
    std::array<std::array<int, 9>, 9> colors{};
    CellStackBoard squares{9, 9};
    NoHints hints;
    struct : LifeConsumer {
        void ConsumeLife() override {}
    } life;
    GameplayController& controller = memory.New<GameplayController>(memory, moveRules);
};

void Detection(benchmark::State& state) {
    Board board;
    auto& detection = *board.controller.GetSystem<MatchDetectionSystem>();
    for (auto _ : state) {
        // With 0 the board stays the same between updates, with 1 it changes before each. The
        // second result includes the cost of Touch.
        if (state.range(0)) board.Touch();
        detection.Update(0);
    }
}
BENCHMARK(Detection)->ArgName("changed")->Arg(0)->Arg(1);

void Refreshing(benchmark::State& state) {
    Board board;
    auto& matchingBoard = board.controller.Shared<MatchingBoard>();
    for (auto _ : state) {
        board.Touch();
        matchingBoard.Refresh();
    }
}
BENCHMARK(Refreshing);

void Hinting(benchmark::State& state) {
    Board board;
    auto& hinting = *board.controller.GetSystem<HintingSystem>();
    StabilityData& stability = *board.controller.FrameCenteredBlackBoard().GetComponent<StabilityData>();
    for (auto _ : state) {
        // Each iteration shows the system a stable board and then an unstable one, so the time
        // covers two updates and each iteration starts from the same situation.
        stability.wasStableLastChecked = true;
        hinting.Update(0);
        stability.wasStableLastChecked = false;
        hinting.Update(0);
    }
}
BENCHMARK(Hinting);

void AllPossibleMoves(benchmark::State& state) {
    Board board;
    auto& possibleMoves = board.controller.Shared<PossibleMoves>();
    std::size_t count = 0;
    // The board does not change, so the count of the last search stands for all of them.
    for (auto _ : state) count = possibleMoves.Find().size();
    state.counters["moves"] = static_cast<double>(count);
}
BENCHMARK(AllPossibleMoves);

}  // namespace
