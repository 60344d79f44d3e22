#pragma once

#include <span>
#include <unordered_map>
#include <vector>

#include "board/model/GameBoard.h"
#include "board/model/building/BoardProblems.h"
#include "board/model/config/BoardConfig.h"

class CellAttachmentFactory;
class CellFactory;
class SlaveCell;
class TileFactory;

// Builds the board of a level with the registered factories, in the newest open LevelMemory. Each creator is used for
// one build only.
class GameBoardCreator {
  public:
    explicit GameBoardCreator(const BoardConfig& boardConfig);

    GameBoard& Create();
    // Rebuilds squares of a board after the level was changed, together with all squares that share a piece with them.
    void Rebuild(GameBoard& gameBoard, std::span<const IntVector2> positions);

    const BoardProblems& Problems() const { return problems; }

  private:
    std::vector<int> WithSharedPieces(const CellStackBoard& board, std::span<const IntVector2> positions) const;
    void BuildSquare(CellStackBoard& board, int cellIndex);
    void SetupCellStack(CellStack& cellStack, const BuildingSite& site);
    void Bury(CellStack& cellStack, const BuildingSite& site);
    void BuryStatue(CellStack& cellStack, const StatueConfig& statue, Cell& main, const BuildingSite& site);
    bool CanBury(const StatueConfig& statue);
    void SetupInitialTileStack(CellStack& cellStack, const BuildingSite& site);

    const BoardConfig& boardConfig;
    CellFactory& cellFactory;
    TileFactory& tileFactory;
    CellAttachmentFactory& cellAttachmentFactory;
    BoardProblems problems;
    std::unordered_map<int, Cell*> storedSlaveCells;  // of artifacts, until their squares are built
};
