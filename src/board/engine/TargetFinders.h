#pragma once

#include <optional>
#include <utility>

#include "board/engine/TargetFinder.h"
#include "board/model/TileColor.h"

class Type;

// Tiles of exactly these classes protect their square from rockets when they lie on top. All finders except
// EmptyCellFinder skip squares that a system has locked.
class TypeExclusionChecker {
  public:
    explicit TypeExclusionChecker(std::vector<const Type*> exclusions = {}) : exclusions(std::move(exclusions)) {}

    bool IsNotExcluded(const Tile& topTile) const;
    // The square has tiles, is free, and is not protected.
    bool IsGoodTarget(const CellStack& cellStack) const;

  private:
    std::vector<const Type*> exclusions;
};

// Finds squares with a tile of this type, and of this colour if one is given. The tile must be on top if checkTopOnly
// is true.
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

// Finds squares whose uppermost floor layer is of this type.
class SpecificCellTypeFinder : public TargetFinder {
  public:
    SpecificCellTypeFinder(const Type& cellType, TypeExclusionChecker exclusionChecker)
        : cellType(cellType), exclusionChecker(std::move(exclusionChecker)) {}

    void Find(const GameBoard& gameBoard, std::vector<Ptr<CellStack>>& targets) const override;

  private:
    const Type& cellType;
    const TypeExclusionChecker exclusionChecker;
};

// Finds squares that have no tiles but could hold some, even if a system has locked them.
class EmptyCellFinder : public TargetFinder {
  public:
    void Find(const GameBoard& gameBoard, std::vector<Ptr<CellStack>>& targets) const override;
};

// Finds the squares below each tile of this type, down to the edge, as whatever is there keeps the tile from falling
// further.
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
