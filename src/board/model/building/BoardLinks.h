#pragma once

#include <string_view>
#include <vector>

#include "board/model/GameBoard.h"
#include "board/model/building/BoardProblems.h"
#include "board/model/config/BoardConfig.h"

class CellAttachmentFactory;
class CompositeTile;
class TileFactory;

// Links pieces that belong together across the squares of a board. Each step processes the whole board. It can run
// again after squares were replaced, because it first undoes its earlier results.
class BoardLinks {
  public:
    BoardLinks(CellStackBoard& board, const BoardConfig& boardConfig, BoardProblems& problems);

    void ProcessAll();

    void SetupSlaveTiles();
    void ProcessRiverCells();
    void ProcessCatPathCells();
    void ProcessHosePathTiles();
    void ProcessStitchBoxConnections();
    void ProcessPortals();
    void ProcessBalloons();
    void ProcessBlanketConnections();

  private:
    void CreateSlavesFor(CompositeTile& tile, CellStack& main);
    template <class T, class Record>
    void Connect(const std::vector<Record>& records);
    void RemoveTiedTiles(CellStack& cellStack);
    TileStack& TileStackOn(CellStack& cellStack);

    // Null for -1. An index or a position outside the board is reported, and gives null as well.
    Ptr<CellStack> Find(int cellIndex, int from, std::string_view what);
    Ptr<CellStack> Find(IntVector2 position, int from, std::string_view what);

    CellStackBoard& board;
    const BoardConfig& boardConfig;
    BoardProblems& problems;
    TileFactory& tileFactory;
    CellAttachmentFactory& cellAttachmentFactory;
};
