/*
 * Searches the board for squares that suit a rocket. Each finder walks the whole board and appends
 * to a list that may already hold the results of other finders, so none of them clears it.
 * TypeExclusionChecker supplies the common test of the top tile. The two finders that look at
 * neighbouring squares can reach one square several times and therefore go through AppendOnce; the
 * others visit each square once.
 */
#include "board/engine/TargetFinders.h"

#include <algorithm>

#include "board/engine/QueryUtilities.h"
#include "board/model/components/MatchingProperties.h"
#include "board/model/kinds/Collectables.h"
#include "kit/Type.h"

using namespace QueryUtilities;

namespace {

// Appends the target unless it is there already. The targets before firstOwn are those of other finders.
void AppendOnce(std::vector<Ptr<CellStack>>& targets, std::size_t firstOwn, CellStack& target) {
    // If three targets were there before, firstOwn is 3, and a square that already stands at index
    // 1 is still appended.
    if (std::find(targets.begin() + static_cast<std::ptrdiff_t>(firstOwn), targets.end(), Ptr(target)) == targets.end())
        targets.push_back(target);
}

}  // namespace

bool TypeExclusionChecker::IsNotExcluded(const Tile& topTile) const {
    return std::ranges::none_of(exclusions, [&topTile](const Type* type) { return type->IsClassOf(topTile); });
}

bool TypeExclusionChecker::IsGoodTarget(const CellStack& cellStack) const {
    // HasAnyTile comes first because TopTile needs a tile to return.
    return HasAnyTile(cellStack) && IsFullyFree(cellStack) && IsNotExcluded(TopTile(cellStack));
}

void SpecificTileTypeFinder::Find(const GameBoard& gameBoard, std::vector<Ptr<CellStack>>& targets) const {
    for (CellStack& cellStack : gameBoard.leftToRightTopDownCellStackArray) {
        if (!exclusionChecker.IsGoodTarget(cellStack)) continue;
        const LayerStack<Tile>& tiles = cellStack.CurrentTileStack()->Stack();
        // IsGoodTarget has ensured that there is a top tile. It also judged that tile alone, so a
        // wanted tile lying under an excluded one is not found, even when checkTopOnly is false.
        if (checkTopOnly ? IsWanted(tiles.top())
                         : std::any_of(tiles.begin(), tiles.end(), [this](const Tile& tile) { return IsWanted(tile); }))
            targets.push_back(cellStack);
    }
}

bool SpecificTileTypeFinder::IsWanted(const Tile& tile) const {
    if (!TypeOf(tile).IsA(tileType)) return false;
    const Ptr<TileColorComponent> colorComponent = tile.componentCache.colorComponent;
    // Without a requested colour, any tile of the type will do. With one, a tile that has no
    // colour component is refused.
    return !color || (colorComponent && colorComponent->color == *color);
}

void SpecificCellTypeFinder::Find(const GameBoard& gameBoard, std::vector<Ptr<CellStack>>& targets) const {
    // IsGoodTarget would not do here, as it refuses squares without tiles. The exclusions are
    // applied only where there is a top tile.
    for (CellStack& cellStack : gameBoard.leftToRightTopDownCellStackArray)
        if (IsFullyFree(cellStack) && TypeOf(cellStack.Top()).IsA(cellType) &&
            (!HasAnyTile(cellStack) || exclusionChecker.IsNotExcluded(TopTile(cellStack))))
            targets.push_back(cellStack);
}

void EmptyCellFinder::Find(const GameBoard& gameBoard, std::vector<Ptr<CellStack>>& targets) const {
    for (CellStack& cellStack : gameBoard.leftToRightTopDownCellStackArray)
        if (!HasAnyTile(cellStack) && cellStack.Top().CanContainTile()) targets.push_back(cellStack);
}

void BelowTileFinder::Find(const GameBoard& gameBoard, std::vector<Ptr<CellStack>>& targets) const {
    const std::size_t firstOwn = targets.size();
    for (CellStack& cellStack : gameBoard.leftToRightTopDownCellStackArray) {
        if (!IsFullyFree(cellStack) || !HasTileOnTop(cellStack, tileType)) continue;
        Ptr<CellStack> below = cellStack;
        // The walk ends where the board has no further square; unsuitable squares are passed over
        // and do not stop it. With such tiles in rows 2 and 4 of a column of six, the second walk
        // reaches rows 5 and 6 again, and AppendOnce drops them.
        while ((below = gameBoard.DirectionalCellStackOf(below->Position(), Direction::Down)))
            if (exclusionChecker.IsGoodTarget(*below)) AppendOnce(targets, firstOwn, *below);
    }
}

void BottomAndTopOfButterflyFinder::Find(const GameBoard& gameBoard, std::vector<Ptr<CellStack>>& targets) const {
    const std::size_t firstOwn = targets.size();
    for (CellStack& cellStack : gameBoard.leftToRightTopDownCellStackArray) {
        if (!IsFullyFree(cellStack) || !HasTileOnTop<Butterfly>(cellStack)) continue;
        // Only direct neighbours count. A square between two butterflies in a column is reached
        // from both, hence AppendOnce.
        for (Direction direction : {Direction::Down, Direction::Up}) {
            const Ptr<CellStack> neighbour = gameBoard.DirectionalCellStackOf(cellStack.Position(), direction);
            if (neighbour && exclusionChecker.IsGoodTarget(*neighbour)) AppendOnce(targets, firstOwn, *neighbour);
        }
    }
}
