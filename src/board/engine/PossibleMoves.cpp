/*
 * Finds the player's moves in two stages. Colour masks pick out the pairs of neighbours whose swap
 * would match, and those pairs, along with pairs in which a special piece would go off, are then
 * put to SwapExecutionSystem. Find refreshes the shared MatchingBoard before it refills the list
 * of moves. MatchedBy works out the squares of one move from the same board but does not refresh
 * it, so it belongs after Find.
 */
#include "board/engine/PossibleMoves.h"

#include "board/engine/GameplayController.h"
#include "board/engine/QueryUtilities.h"
#include "board/engine/SwapExecutionSystem.h"

namespace {

using Colors = MatchingBoard::Colors;
using Special = MatchingBoard::Special;

// The colours with which a tile would match on this square if it came from the neighbour at -ahead.
Colors ColorsMissingAt(const Colors* square, int ahead, int aside) {
    // Four pairs can complete a line of three here: two tiles ahead, two on either side, or one on
    // each side. Those behind are left out, as the tile comes from there. No bounds are checked,
    // so the array needs a margin around the board.
    return (square[ahead] & square[2 * ahead]) | (square[aside] & square[2 * aside]) |
           (square[-aside] & square[-2 * aside]) | (square[aside] & square[-aside]);
}

// Sets `found` to something other than 0 where a swap with the neighbour ahead would match anything.
void FindMatchingSwaps(const Colors* first, int count, int ahead, int aside, Colors* found) {
    for (int i = 0; i < count; ++i) {
        const Colors* square = first + i;
        // Tries each of the two tiles on the other's square. If the tile at place 20 is red and so
        // are 22 and 23, ColorsMissingAt for 21 contains red, and the entry for 20 is not 0.
        found[i] = (square[0] & ColorsMissingAt(square + ahead, ahead, aside)) |
                   (square[ahead] & ColorsMissingAt(square, -ahead, aside));
    }
}

}  // namespace

PossibleMoves::PossibleMoves(GameplayController& gameplayController)
    : matchingBoard(gameplayController.Shared<MatchingBoard>()),
      swapExecutionSystem(*gameplayController.GetSystem<SwapExecutionSystem>()),
      matchingToRight(matchingBoard.EndPlace()),
      matchingDown(matchingBoard.EndPlace()) {}

std::span<const PossibleMove> PossibleMoves::Find() {
    matchingBoard.Refresh();
    const int first = matchingBoard.FirstPlace();
    const int count = matchingBoard.EndPlace() - first;
    const int below = matchingBoard.Stride();
    FindMatchingSwaps(matchingBoard.AllColors() + first, count, 1, below, matchingToRight.data() + first);
    FindMatchingSwaps(matchingBoard.AllColors() + first, count, below, 1, matchingDown.data() + first);

    moves.clear();
    for (int place = first; place < matchingBoard.EndPlace(); ++place) {
        if (matchingBoard.SpecialAt(place) == Special::Explosive &&
            QueryUtilities::IsFullyFree(*matchingBoard.CellStackAt(place)))
            moves.push_back({matchingBoard.CellStackAt(place), Direction::None});
        // The masks cover colours only, so TrySwap still has to ask whether the swap is allowed.
        if (matchingToRight[place] || DoSpecialPiecesGoOff(place, place + 1))
            TrySwap(place, place + 1, Direction::Right);
        if (matchingDown[place] || DoSpecialPiecesGoOff(place, place + below))
            TrySwap(place, place + below, Direction::Down);
    }
    return moves;
}

bool PossibleMoves::DoSpecialPiecesGoOff(int place1, int place2) const {
    const Special special1 = matchingBoard.SpecialAt(place1);
    const Special special2 = matchingBoard.SpecialAt(place2);
    if (special1 == Special::None && special2 == Special::None) return false;
    // An explosive goes off whatever its partner is, but a rainbow needs a partner that matches
    // with it.
    if (special1 == Special::Explosive || special2 == Special::Explosive) return true;
    const auto doesMatch = [this](int place) {
        const Ptr<CellStack> cellStack = matchingBoard.CellStackAt(place);
        return cellStack && QueryUtilities::DoesMatchWithRainbow(*cellStack);
    };
    return (special1 == Special::Rainbow && doesMatch(place2)) || (special2 == Special::Rainbow && doesMatch(place1));
}

void PossibleMoves::TrySwap(int place, int neighbour, Direction direction) {
    Ptr<CellStack> origin = matchingBoard.CellStackAt(place);
    if (!origin) return;
    // Only a tile can be dragged. If this square is empty, the swap starts from the neighbour.
    if (!QueryUtilities::HasAnyTile(*origin)) {
        origin = matchingBoard.CellStackAt(neighbour);
        direction = GetOppositeDirectionOf(direction);
    }
    if (origin && swapExecutionSystem.CanSwap(*origin, direction)) moves.push_back({origin, direction});
}

std::span<const Ptr<CellStack>> PossibleMoves::MatchedBy(const PossibleMove& move) {
    matched.clear();
    if (move.direction != Direction::None) {
        const int origin = matchingBoard.PlaceOf(move.origin->Position());
        const int destination = matchingBoard.PlaceOf(move.origin->Position() + OffsetOf(move.direction));
        // Both tiles move, so each is tried on its new square.
        AppendMatched(origin, destination);
        AppendMatched(destination, origin);
    }
    return matched;
}

void PossibleMoves::AppendMatched(int origin, int destination) {
    const Colors colors = matchingBoard.ColorsAt(origin);
    const std::size_t before = matched.size();
    for (int step : {1, matchingBoard.Stride()}) {
        // The board still shows the tiles as they lie before the swap, so a run must stop at the
        // origin, which the tile will have left.
        int first = destination;
        int last = destination;
        while (first - step != origin && colors & matchingBoard.ColorsAt(first - step)) first -= step;
        while (last + step != origin && colors & matchingBoard.ColorsAt(last + step)) last += step;
        // Fewer than three in line. With a step of 1, a run from 40 to 42 gives 2 and counts,
        // while one from 40 to 41 gives 1 and does not.
        if (last - first < 2 * step) continue;
        for (int place = first; place <= last; place += step)
            if (place != destination) matched.push_back(matchingBoard.CellStackAt(place));
    }
    // Added once, even if the tile completes a line in both directions.
    if (matched.size() > before) matched.push_back(matchingBoard.CellStackAt(destination));
}
