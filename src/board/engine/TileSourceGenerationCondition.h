#pragma once

class CellStack;
class GameplayController;

// Whether the tile sources of a kind may make a tile for their square now.
class TileSourceGenerationCondition {
  public:
    virtual ~TileSourceGenerationCondition() = default;
    virtual bool IsSatisfied(const CellStack& cellStack, GameplayController& gameplayController) const = 0;
    // If true, the condition is only checked again after the board has changed.
    virtual bool DependsOnBoardAlone() const { return false; }
};

// The square has no tiles.
class EmptinessTileSourceGenerationConditinon : public TileSourceGenerationCondition {
  public:
    bool IsSatisfied(const CellStack& cellStack, GameplayController& gameplayController) const override;
    bool DependsOnBoardAlone() const override { return true; }
};
