#include "board/engine/PossibleMoves.h"

#include "board/engine/GameplayController.h"
#include "board/engine/MatchingBoard.h"
#include "board/engine/QueryUtilities.h"
#include "board/engine/SwapExecutionSystem.h"
#include "board/model/kinds/Explosives.h"
#include "board/model/kinds/Rainbow.h"

namespace {

bool DoSpecialPiecesGoOff(const CellStack& cellStack1, const CellStack& cellStack2) {
    using namespace QueryUtilities;
    return HasTileOnTop<ExplosiveTile>(cellStack1) || HasTileOnTop<ExplosiveTile>(cellStack2) ||
           (HasTileOnTop<Rainbow>(cellStack1) && DoesMatchWithRainbow(cellStack2)) ||
           (HasTileOnTop<Rainbow>(cellStack2) && DoesMatchWithRainbow(cellStack1));
}

}  // namespace

PossibleMoves::PossibleMoves(GameplayController& gameplayController)
    : gameBoard(gameplayController.GetGameBoard()),
      matchingBoard(gameplayController.Shared<MatchingBoard>()),
      swapExecutionSystem(*gameplayController.GetSystem<SwapExecutionSystem>()) {}

std::span<const PossibleMove> PossibleMoves::Find() {
    matchingBoard.Refresh();
    moves.clear();
    matched.clear();
    for (CellStack& cellStack : gameBoard.leftToRightTopDownCellStackArray) {
        if (QueryUtilities::HasTileOnTop<ExplosiveTile>(cellStack) && QueryUtilities::IsFullyFree(cellStack))
            moves.push_back({cellStack, Direction::None, 0, 0});
        for (Direction direction : {Direction::Right, Direction::Down}) {
            const Ptr<CellStack> neighbour = gameBoard.DirectionalCellStackOf(cellStack.Position(), direction);
            if (!neighbour) continue;
            if (cellStack.HasTileStack())
                TrySwap(cellStack, direction);
            else
                TrySwap(*neighbour, GetOppositeDirectionOf(direction));
        }
    }
    return moves;
}

void PossibleMoves::TrySwap(CellStack& origin, Direction direction) {
    CellStack& destination = *gameBoard.DirectionalCellStackOf(origin.Position(), direction);
    const int place1 = matchingBoard.PlaceOf(origin.Position());
    const int place2 = matchingBoard.PlaceOf(destination.Position());
    const std::size_t firstMatched = matched.size();
    AppendMatched(place1, place2);
    AppendMatched(place2, place1);
    const bool isPossible = (matched.size() > firstMatched || DoSpecialPiecesGoOff(origin, destination)) &&
                            swapExecutionSystem.CanSwap(origin, direction);
    if (isPossible)
        moves.push_back(
            {origin, direction, static_cast<int>(firstMatched), static_cast<int>(matched.size() - firstMatched)});
    else
        matched.resize(firstMatched);
}

void PossibleMoves::AppendMatched(int origin, int destination) {
    const MatchingBoard::Colors colors = matchingBoard.ColorsAt(origin);
    const std::size_t before = matched.size();
    for (int step : {1, matchingBoard.Stride()}) {
        int first = destination;
        int last = destination;
        while (first - step != origin && colors & matchingBoard.ColorsAt(first - step)) first -= step;
        while (last + step != origin && colors & matchingBoard.ColorsAt(last + step)) last += step;
        if (last - first < 2 * step) continue;
        for (int place = first; place <= last; place += step)
            if (place != destination) matched.push_back(matchingBoard.CellStackAt(place));
    }
    if (matched.size() > before) matched.push_back(matchingBoard.CellStackAt(destination));
}
