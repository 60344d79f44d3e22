/*
 * Picks the hint that the player sees and keeps the flag that a move is possible in step with it.
 * Update drives everything: it drops a hint that no longer holds and, once the board is at rest,
 * applies the manual hint or searches for one square by square. The search reads colours from the
 * matching board, so that board has to be refreshed first. A match hint refers to a cache in this
 * object, which the next match hint overwrites.
 */
#include "board/engine/HintingSystem.h"

#include "board/engine/BoardBlockageController.h"
#include "board/engine/GameplayController.h"
#include "board/engine/MatchingBoard.h"
#include "board/engine/QueryUtilities.h"
#include "board/engine/Records.h"

namespace {

// If the tile at `matched` has the same colour as the one on a square, a third tile can complete the match by moving
// from `origin` to `destination`, which is beside the two or between them. All positions are relative to the square.
struct ThirdTile {
    IntVector2 matched;
    IntVector2 origin;
    IntVector2 destination;
};
// The first row reads: if a square and its neighbour at x + 1 share a colour, a tile at x - 2
// completes the match by moving to x - 1. The first twelve rows have the pair side by side, the
// last four have a gap between them. Offsets to the other side are not needed, because that pair
// is found from its other square. Rows with the same `matched` stand together, which FindMatchHint
// uses to save lookups.
constexpr ThirdTile thirdTiles[] = {
    {{1, 0}, {-2, 0}, {-1, 0}},   {{1, 0}, {-1, 1}, {-1, 0}}, {{1, 0}, {-1, -1}, {-1, 0}},  {{1, 0}, {3, 0}, {2, 0}},
    {{1, 0}, {2, 1}, {2, 0}},     {{1, 0}, {2, -1}, {2, 0}},  {{0, -1}, {0, -3}, {0, -2}},  {{0, -1}, {1, -2}, {0, -2}},
    {{0, -1}, {-1, -2}, {0, -2}}, {{0, -1}, {0, 2}, {0, 1}},  {{0, -1}, {-1, 1}, {0, 1}},   {{0, -1}, {1, 1}, {0, 1}},
    {{2, 0}, {1, -1}, {1, 0}},    {{2, 0}, {1, 1}, {1, 0}},   {{0, -2}, {-1, -1}, {0, -1}}, {{0, -2}, {1, -1}, {0, -1}},
};

}  // namespace

HintingSystem::HintingSystem(GameplayController& gameplayController)
    : GameplaySystem(gameplayController),
      gameBoard(gameplayController.GetGameBoard()),
      cellStackBoard(gameBoard.GetCellStackBoard()),
      matchingBoard(gameplayController.Shared<MatchingBoard>()),
      boardBlockageController(gameplayController.Shared<BoardBlockageController>()),
      stabilityData(GetFrameData<StabilityData>()),
      possibleMovesData(GetSessionData<PossibleMovesData>()),
      hintingPresentationHandler(gameplayController.GetPresentationHandler<HintingPresentationHandler>()) {
    SleepUnlessWritten(stabilityData);
}

// Only stores the hint and takes down the present one. The next Update that finds the board at
// rest applies it, or goes back to searching if the hint was empty.
void HintingSystem::SetManualHint(std::optional<Hint> hint) {
    manualHint = hint;
    StopHint();
}

void HintingSystem::Reset() {
    manualHint.reset();
    SetState(State::HintNotReady);
}

// Only a manual MoveHint restricts the player; a manual hint of another kind leaves all moves
// open. The swap may be made from either of its two squares, since both ways exchange the same
// tiles.
bool HintingSystem::MayMove(IntVector2 origin, Direction direction) const {
    const MoveHint* const asked = manualHint ? std::get_if<MoveHint>(&*manualHint) : nullptr;
    if (!asked) return true;
    const Ptr<CellStack> from = cellStackBoard[origin], to = cellStackBoard.DirectionalElementOf(origin, direction);
    return (from == asked->origin && to == asked->destination) || (from == asked->destination && to == asked->origin);
}

void HintingSystem::Update(float dt) {
    // Must come first, as the colour revision and the colours read below are those of the matching
    // board.
    matchingBoard.Refresh();
    if (state == State::HintReady) {
        // A tile that is struck by a hammer may change its colour while the board rests.
        const bool isStillTrue = manualHint || hintedColorRevision == matchingBoard.ColorRevision();
        // A manual hint stays whatever the colours do, but it too is taken down when the board
        // starts to move.
        if (stabilityData.wasStableLastChecked && isStillTrue) return;
        // There is no return here: if only the colours have changed, a new hint is sought in this
        // same call.
        StopHint();
    }
    if (!stabilityData.wasStableLastChecked) return;
    const std::optional<Hint> hint = manualHint ? manualHint : DetermineAHint();
    // The state stays HintNotReady and no move is reported as possible.
    if (!hint) return;
    hintingPresentationHandler->Apply(*hint);
    SetState(State::HintReady);
    possibleMovesData.isPossibleMoveAvailable = true;
    hintedColorRevision = matchingBoard.ColorRevision();
}

void HintingSystem::SetState(State newState) {
    state = newState;
    SetBusy(state == State::HintReady);  // to notice the first frame in which the board is not at rest
}

// SetManualHint and OnDeactivated call this whether or not a hint is shown, so the handler's Stop
// has to cope with having nothing to stop.
void HintingSystem::StopHint() {
    SetState(State::HintNotReady);
    hintingPresentationHandler->Stop();
    possibleMovesData.isPossibleMoveAvailable = false;
}

// The first square in the array's order that offers anything wins; moves are not ranked against
// each other. On one square, an explosive piece comes before a rainbow and a rainbow before a
// match.
std::optional<Hint> HintingSystem::DetermineAHint() {
    for (CellStack& cellStack : gameBoard.leftToRightButtomUpCellStackArray) {
        const MatchingBoard::Special special = matchingBoard.SpecialAt(matchingBoard.PlaceOf(cellStack.Position()));
        if (special == MatchingBoard::Special::Explosive) return ActivationHint{cellStack};
        // A rainbow without a suitable neighbour does not end the search: its square still goes
        // through the match search below.
        if (special == MatchingBoard::Special::Rainbow)
            if (const std::optional<Hint> hint = FindRainbowHint(cellStack)) return hint;
        if (const std::optional<Hint> hint = FindMatchHint(cellStack)) return hint;
    }
    return {};
}

std::optional<Hint> HintingSystem::FindRainbowHint(CellStack& rainbow) const {
    for (Direction direction : AllDirections) {
        const Ptr<CellStack> neighbour = cellStackBoard.DirectionalElementOf(rainbow.Position(), direction);
        if (neighbour && QueryUtilities::DoesMatchWithRainbow(*neighbour) && AreSwappable(rainbow, direction))
            return MoveHint{rainbow, neighbour};
    }
    return {};
}

// Looks for a match that holds this square and needs one swap. For a square at (4, 5), the first
// row of the table compares (5, 5), then takes a tile from (2, 5) to (3, 5).
std::optional<Hint> HintingSystem::FindMatchHint(const CellStack& cellStack) {
    const IntVector2 position = cellStack.Position();
    // Colours are a set of bits, so & tells whether two squares have one in common.
    const MatchingBoard::Colors colors = matchingBoard.ColorsAt(position);
    if (colors == 0) return {};
    IntVector2 compared;
    bool doesMatch = false;
    for (const ThirdTile& third : thirdTiles) {
        // The result is kept for the rows that follow with the same `matched`, so sixteen rows
        // need only four of these lookups.
        if (third.matched != compared) {
            compared = third.matched;
            doesMatch = colors & matchingBoard.ColorsAt(position + compared);
        }
        // Positions may lie beyond the edge of the board. ColorsAt has to give 0 for them, since
        // the next line dereferences the square without a test.
        if (!doesMatch || !(colors & matchingBoard.ColorsAt(position + third.origin))) continue;
        CellStack& origin = *cellStackBoard[position + third.origin];
        if (AreSwappable(origin, RelativeDirectionOf(third.origin, third.destination)))
            return CreateMatchHint(origin, *cellStackBoard[position + third.destination]);
    }
    return {};
}

// The span in the hint points into the cache, so it is made after both appends, which may move the
// vector's contents. Each call covers one line through the destination, in both directions.
Hint HintingSystem::CreateMatchHint(CellStack& origin, CellStack& destination) {
    matchHintCellStacksCache.clear();
    AppendMatched(origin, destination.Position(), Direction::Down);
    AppendMatched(origin, destination.Position(), Direction::Right);
    return MatchHint{origin, destination, matchHintCellStacksCache};
}

// Appends the run through the destination if it has at least two other squares.
void HintingSystem::AppendMatched(const CellStack& origin, IntVector2 destination, Direction oneWay) {
    const std::size_t before = matchHintCellStacksCache.size();
    // The swap has not been made yet, so the colours of the moving tile are read at its origin.
    const MatchingBoard::Colors colors = matchingBoard.ColorsAt(origin.Position());
    // The walk starts beside the destination and stops at the origin, whose tile will have left.
    // With origin (2, 5), destination (3, 5) and the pair at (4, 5) and (5, 5), one way collects
    // the pair and the other ends at once.
    for (Direction direction : {oneWay, GetOppositeDirectionOf(oneWay)})
        for (IntVector2 position = destination + OffsetOf(direction);
             position != origin.Position() && colors & matchingBoard.ColorsAt(position);
             position = position + OffsetOf(direction))
            matchHintCellStacksCache.push_back(cellStackBoard[position]);
    // Cuts back to the former size rather than clearing, so that the run found along the other
    // line is kept.
    if (matchHintCellStacksCache.size() < before + 2) matchHintCellStacksCache.resize(before);
}

bool HintingSystem::AreSwappable(CellStack& cellStack, Direction direction) const {
    const Ptr<CellStack> neighbour = cellStackBoard.DirectionalElementOf(cellStack.Position(), direction);
    return neighbour && QueryUtilities::IsSwappable(cellStack) && QueryUtilities::IsSwappable(*neighbour) &&
           !boardBlockageController.IsBlocked(cellStack, direction);
}
