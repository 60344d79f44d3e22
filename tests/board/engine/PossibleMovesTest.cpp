/*
 * Checks the list of moves that PossibleMoves finds on a board. The first test compares the list,
 * written out as text, with known boards. The second takes random boards, plays every swap of two
 * neighbours in a game of its own, and expects the list to contain exactly those swaps that the
 * game reports as successful. The game side consists of the systems that execute swaps, detect
 * matches and undo swaps.
 */
#include <algorithm>
#include <fmt/format.h>

#include "board/engine/Events.h"
#include "board/engine/MatchDetectionSystem.h"
#include "board/engine/PossibleMoves.h"
#include "board/engine/QueryUtilities.h"
#include "board/engine/SwapExecutionSystem.h"
#include "board/engine/SwapRestorationSystem.h"
#include "kit/Random.h"
#include "tests/support/board/BoardStage.h"
#include "tests/support/board/MovePorts.h"

namespace {

struct MovesStage : BoardStage {
    explicit MovesStage(std::string_view drawing) : BoardStage(drawing) {
        Answer<SwappingAnswers>();
        Start<InputSystem, SwapExecutionSystem, MatchDetectionSystem, SwapRestorationSystem>();
    }
    PossibleMoves& Moves() { return Controller().Shared<PossibleMoves>(); }
};

std::string PlaceOf(Ptr<CellStack> cellStack) {
    return fmt::format("{},{}", cellStack->Position().x, cellStack->Position().y);
}

constexpr int width = 6;

// A step of 1 follows a row, and a step of width + 1 = 7 a column, as a space ends each row. That
// space also keeps a run from going on into the next row. Letters are compared without regard to
// their meaning, so three boxes in a row count as well.
bool HasMatch(const std::string& drawing) {
    for (std::size_t i = 0; i < drawing.size(); ++i)
        for (std::size_t step : {1, width + 1})
            if (drawing[i] != ' ' && i + 2 * step < drawing.size() && drawing[i] == drawing[i + step] &&
                drawing[i] == drawing[i + 2 * step])
                return true;
    return false;
}

// A board with special pieces, obstacles, empty ground and holes.
std::string RandomBoard(Random& random) {
    std::string drawing;
    // The whole board is drawn again until it has no run of three. A match at the start would
    // change the board by itself and blur the effect of the swap.
    do {
        drawing = "RRRRRR RRRRRR RRRRRR RRRRRR";
        for (char& letter : drawing)
            if (letter != ' ') letter = "RGBRGBRGBRGBRGBRGBr*xl.#"[random.Index(24)];
    } while (HasMatch(drawing));
    return drawing;
}

}  // namespace

TEST(PossibleMovesTest, ListsMovesWithTheSquaresTheyMatch) {
    // A swap is listed from its left or upper square, unless that one is empty: in RR.R the bead
    // at 3,0 is dragged to the left. The squares after "with" are those of the match once the swap
    // is done. One swap can match on both sides, as 2,0 Down does with four G above and four R
    // below. Swaps of special pieces match nothing and are listed without squares.
    const struct {
        const char* board;
        const char* moves;
    } cases[] = {
        {"RGB BRG GBR", ""},
        {"RRBR", "2,0 Right with 0,0 1,0 2,0; "},
        {"RR.R", "3,0 Left with 0,0 1,0 2,0; "},
        {"GGRG RRGR",
         "2,0 Right with 0,0 1,0 2,0; 2,0 Down with 0,1 1,1 3,1 2,1 0,0 1,0 3,0 2,0; 2,1 Right with 0,1 1,1 2,1; "},
        {"xrG", "1,0 tap; 1,0 Right; "},
        {"*Gl", "0,0 Right; "},
        {"RRxR", ""},
    };
    for (const auto& [board, expected] : cases) {
        MovesStage stage(board);
        auto& possibleMoves = stage.Moves();
        std::string moves;
        for (const PossibleMove& move : possibleMoves.Find()) {
            const bool isTap = move.direction == Direction::None;
            moves += PlaceOf(move.origin) + " " + (isTap ? "tap" : std::string(NameOf(move.direction)));
            const auto matchedStacks = possibleMoves.MatchedBy(move);
            if (!matchedStacks.empty()) moves += " with";
            for (Ptr<CellStack> matched : matchedStacks) moves += " " + PlaceOf(matched);
            moves += "; ";
        }
        EXPECT_EQ(moves, expected) << board;
    }
}

TEST(PossibleMovesTest, ListsExactlyTheSwapsThatTheGameKeeps) {
    // The fixed seed gives the same 20 boards in every run, so a failure can be repeated.
    Random random(7);
    for (int i = 0; i < 20; ++i) {
        const std::string drawing = RandomBoard(random);
        MovesStage all(drawing);
        std::vector<std::pair<CellStack*, Direction>> found;
        for (const PossibleMove& move : all.Moves().Find()) found.emplace_back(move.origin.Get(), move.direction);

        for (const auto& [x, y, square] : all.board.GetCellStackBoard().LeftToRightTopDown())
            for (Direction direction : {Direction::Right, Direction::Down}) {
                const Ptr<CellStack> neighbour = all.board.DirectionalCellStackOf({x, y}, direction);
                if (!neighbour) continue;
                const bool isDragged = QueryUtilities::HasAnyTile(*square);  // otherwise the neighbour is dragged
                // With an empty square at 2,0 and a bead at 3,0, the pair becomes 3,0 and Left,
                // which is how the list names such a move.
                const std::pair swap = isDragged ? std::pair(square.Get(), direction)
                                                 : std::pair(neighbour.Get(), GetOppositeDirectionOf(direction));
                // Each swap gets a new stage, as a swap that is kept changes the board for those
                // after it.
                MovesStage played(drawing);
                // If neither square has a tile, nothing is played. No success is recorded then, so
                // the list must not contain the pair either.
                if (QueryUtilities::HasAnyTile(*swap.first)) played.Swap(swap.first->Position(), swap.second);
                played.Frame(4);
                const bool isKept = played.services.recorded.Count<SwapSuccessfulEvent>() == 1;
                EXPECT_EQ(std::find(found.begin(), found.end(), swap) != found.end(), isKept)
                    << drawing << " " << PlaceOf(swap.first) << " " << NameOf(swap.second);
            }
    }
}
