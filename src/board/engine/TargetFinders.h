#pragma once

#include <optional>
#include <utility>

#include "board/engine/TargetFinder.h"
#include "board/model/TileColor.h"

class Type;

// The kinds of tiles that protect a square from rockets when they lie on top, each of exactly this class. All finders
// but one skip squares that a system holds.
class TypeExclusionChecker {
  public:
    explicit TypeExclusionChecker(std::vector<const Type*> exclusions = {}) : exclusions(std::move(exclusions)) {}

    bool IsNotExcluded(const Tile& topTile) const;
    // The square has tiles, is free, and is not protected.
    bool IsGoodTarget(const CellStack& cellStack) const;

  private:
    std::vector<const Type*> exclusions;
};

// Squares with a tile of the kind, and of the colour if one is given: on top, or anywhere.
class SpecificTileTypeFinder : public TargetFinder {
  public:
    SpecificTileTypeFinder(const Type& tileType, bool checkTopOnly, TypeExclusionChecker exclusionChecker,
                           std::optional<TileColor> color = {})
        : tileType(tileType), checkTopOnly(checkTopOnly), color(color), exclusionChecker(std::move(exclusionChecker)) {}

    void Find(const GameBoard& gameBoard, std::vector<Ptr<CellStack>>& targets) const override;

  private:
    bool IsWanted(const Tile& tile) const;

    const Type& tileType;
    const bool checkTopOnly;
    const std::optional<TileColor> color;
    const TypeExclusionChecker exclusionChecker;
};

// Squares whose uppermost floor layer is of the kind.
class SpecificCellTypeFinder : public TargetFinder {
  public:
    SpecificCellTypeFinder(const Type& cellType, TypeExclusionChecker exclusionChecker)
        : cellType(cellType), exclusionChecker(std::move(exclusionChecker)) {}

    void Find(const GameBoard& gameBoard, std::vector<Ptr<CellStack>>& targets) const override;

  private:
    const Type& cellType;
    const TypeExclusionChecker exclusionChecker;
};

// Squares without tiles where some could stand, whoever holds them.
class EmptyCellFinder : public TargetFinder {
  public:
    void Find(const GameBoard& gameBoard, std::vector<Ptr<CellStack>>& targets) const override;
};

// Everything that keeps a piece of the kind from falling further: the squares below it, down to the edge.
class BelowTileFinder : public TargetFinder {
  public:
    BelowTileFinder(const Type& tileType, TypeExclusionChecker exclusionChecker)
        : tileType(tileType), exclusionChecker(std::move(exclusionChecker)) {}

    void Find(const GameBoard& gameBoard, std::vector<Ptr<CellStack>>& targets) const override;

  private:
    const Type& tileType;
    const TypeExclusionChecker exclusionChecker;
};

class BottomAndTopOfButterflyFinder : public TargetFinder {
  public:
    explicit BottomAndTopOfButterflyFinder(TypeExclusionChecker exclusionChecker)
        : exclusionChecker(std::move(exclusionChecker)) {}

    void Find(const GameBoard& gameBoard, std::vector<Ptr<CellStack>>& targets) const override;

  private:
    const TypeExclusionChecker exclusionChecker;
};
