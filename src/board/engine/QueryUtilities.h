#pragma once

#include <concepts>
#include <vector>

#include "board/model/CellStack.h"
#include "board/model/GameBoard.h"
#include "board/model/Tile.h"
#include "board/model/TileStack.h"
#include "board/model/components/LockState.h"
#include "kit/As.h"
#include "kit/Type.h"

// What nearly every system asks about a square. If the square has no tile stack, the answer is no, unless stated
// otherwise. T may be a class, a base class or an interface.
namespace QueryUtilities {

// Locks
inline bool IsFree(const CellStack& cellStack) { return cellStack.componentCache.lockState->IsFree(); }
inline bool IsFree(const TileStack& tileStack) { return tileStack.componentCache.lockState->IsFree(); }
// Neither the square nor the tiles on it are locked.
bool IsFullyFree(const CellStack& cellStack);
bool IsFullyFree(const TileStack& tileStack);
template <std::derived_from<KeyType> TKey>
bool IsLockedBy(const CellStack& cellStack) {
    return cellStack.componentCache.lockState->IsLockedBy<TKey>();
}
template <std::derived_from<KeyType> TKey>
bool IsLockedBy(const TileStack& tileStack) {
    return tileStack.componentCache.lockState->IsLockedBy<TKey>();
}
bool IsLockedByRainbow(Ptr<CellStack> cellStack);
// Whether a hit is on its way to the square, or a rainbow has locked one of its neighbours.
bool IsGoingToBeHit(const CellStack& cellStack, const CellStackBoard& cellStackBoard);

// Tiles
inline bool HasAnyTile(const CellStack& cellStack) {
    return cellStack.HasTileStack() && !cellStack.CurrentTileStack()->IsDepleted();
}
inline Tile& TopTile(const CellStack& cellStack) { return cellStack.CurrentTileStack()->Top(); }  // needs a tile
Ptr<Tile> TileBelowOf(const Tile& tile);
template <class T>
Ptr<T> FindTile(Ptr<TileStack> tileStack);  // the uppermost
template <class T>
Ptr<T> FindTile(const CellStack& cellStack) {
    return FindTile<T>(cellStack.CurrentTileStack());
}
template <class T>
Ptr<T> FindFirstTileInBoard(const GameBoard& gameBoard);
bool HasSourceOf(const GameBoard& gameBoard, const Type& tileType);
// Whether the level has any now or may get some from its tile sources.
template <class T>
bool CanAppear(const GameBoard& gameBoard) {
    return FindFirstTileInBoard<T>(gameBoard) || HasSourceOf(gameBoard, TypeOf<T>());
}
template <class T>
bool HasTile(const CellStack& cellStack) {
    return static_cast<bool>(FindTile<T>(cellStack));
}
template <class T>
bool HasTileOnTop(Ptr<TileStack> tileStack) {
    return tileStack && !tileStack->IsDepleted() && As<T>(tileStack->Top());
}
template <class T>
bool HasTileOnTop(const CellStack& cellStack) {
    return HasTileOnTop<T>(cellStack.CurrentTileStack());
}
// For types that are only known by their name in the data.
bool HasTile(const CellStack& cellStack, const Type& tileType);
bool HasTileOnTop(const CellStack& cellStack, const Type& tileType);
template <class T>
std::vector<Ptr<T>> ExtractTilesOnTop(const CellStackArray& cellStacks);
// Finds tiles anywhere in their stacks, but only the uppermost one of each stack.
template <class T>
std::vector<Ptr<T>> ExtractTiles(const CellStackArray& cellStacks);
// What the tile on top allows.
bool IsSwappable(const CellStack& cellStack);
bool DoesMatchWithRainbow(const CellStack& cellStack);

// The floor
template <class T>
Ptr<T> FindCell(const CellStack& cellStack);  // the uppermost
template <class T>
bool HasCellOnTop(const CellStack& cellStack) {
    return static_cast<bool>(As<T>(cellStack.Top()));
}
template <class T, class Predicate>
std::vector<Ptr<T>> ExtractCellsOnTop(const CellStackArray& cellStacks, Predicate predicate);

// In squares, without diagonal steps.
int DistanceOf(const CellStack& origin, const CellStack& destination);

}  // namespace QueryUtilities

template <class T>
Ptr<T> QueryUtilities::FindTile(Ptr<TileStack> tileStack) {
    if (tileStack)
        for (Tile& tile : tileStack->Stack())
            if (Ptr<T> found = As<T>(tile)) return found;
    return nullptr;
}

template <class T>
Ptr<T> QueryUtilities::FindFirstTileInBoard(const GameBoard& gameBoard) {
    for (const CellStack& cellStack : gameBoard.leftToRightTopDownCellStackArray)
        if (Ptr<T> found = FindTile<T>(cellStack)) return found;
    return nullptr;
}

template <class T>
std::vector<Ptr<T>> QueryUtilities::ExtractTilesOnTop(const CellStackArray& cellStacks) {
    std::vector<Ptr<T>> extracted;
    for (const CellStack& cellStack : cellStacks)
        if (HasTileOnTop<T>(cellStack)) extracted.push_back(As<T>(TopTile(cellStack)));
    return extracted;
}

template <class T>
std::vector<Ptr<T>> QueryUtilities::ExtractTiles(const CellStackArray& cellStacks) {
    std::vector<Ptr<T>> extracted;
    for (const CellStack& cellStack : cellStacks)
        if (const Ptr<T> found = FindTile<T>(cellStack)) extracted.push_back(found);
    return extracted;
}

template <class T>
Ptr<T> QueryUtilities::FindCell(const CellStack& cellStack) {
    for (Cell& cell : cellStack.Stack())
        if (Ptr<T> found = As<T>(cell)) return found;
    return nullptr;
}

template <class T, class Predicate>
std::vector<Ptr<T>> QueryUtilities::ExtractCellsOnTop(const CellStackArray& cellStacks, Predicate predicate) {
    std::vector<Ptr<T>> extracted;
    for (const CellStack& cellStack : cellStacks)
        if (Ptr<T> cell = As<T>(cellStack.Top()); cell && predicate(*cell)) extracted.push_back(cell);
    return extracted;
}
