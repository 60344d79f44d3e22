#pragma once

#include <cstdint>
#include <vector>

#include "board/engine/MatchingRulesTable.h"
#include "board/model/GameBoard.h"

class GameplayController;

// Keeps what matters for matches and moves in small flat arrays. They follow the changes of the board, so that no
// system has to search all tiles. Each level has one: GameplayController::Shared<MatchingBoard>().
//
// The place of a square is its index in these arrays, counted row by row. There are empty places all around the board,
// so the neighbours of a place are always at +1, -1, +Stride() and -Stride(), and every run ends. It is safe to read
// two places away from a square in any direction, and three places down.
class MatchingBoard {
  public:
    using Colors = MatchingRulesTable::Colors;
    enum class Special : std::uint8_t { None, Explosive, Rainbow };

    explicit MatchingBoard(GameplayController& gameplayController);

    // To be called before reading. Normally, this only looks at the squares that have changed.
    void Refresh();

    int Stride() const { return stride; }
    int FirstPlace() const { return PlaceOf({0, 0}); }
    int EndPlace() const { return endPlace; }
    int PlaceOf(IntVector2 position) const { return position.x + 1 + (position.y + 2) * stride; }
    Ptr<CellStack> CellStackAt(int place) const { return cellStacks[place]; }  // none around the board

    // Zero if the square has no tiles, or if a system has locked them. Falling tiles keep their colours.
    Colors ColorsAt(int place) const { return colors[place]; }
    Colors ColorsAt(IntVector2 position) const;
    bool DoesMatch(int place1, int place2) const { return colors[place1] & colors[place2]; }
    const Colors* AllColors() const { return colors.data(); }      // by place, for comparing many at once
    std::uint32_t ColorRevision() const { return colorRevision; }  // changes whenever any colour does

    // The special piece on top, even if a system has locked it.
    Special SpecialAt(int place) const { return specials[place]; }

  private:
    void Read(const CellStack& cellStack);
    void ReadTiles(const TileStack& tileStack, int place);

    const CellStackBoard& cellStackBoard;
    const BoardActivity& activity;
    std::uint32_t seenChanges;
    std::uint32_t colorRevision = 0;
    const int stride;
    const int endPlace;
    std::vector<Ptr<CellStack>> cellStacks;
    std::vector<Colors> colors;
    std::vector<Special> specials;
};
