#pragma once

#include <cstdint>
#include <vector>

#include "board/engine/MatchingRulesTable.h"
#include "board/model/GameBoard.h"

class GameplayController;

// What matters for matches and moves, in small flat arrays that follow the board's changes, so that nobody walks
// through the tiles to look for them. The level has one, GameplayController::Shared<MatchingBoard>().
//
// A square's place counts along the rows, with empty places around the board: the neighbours of a place are at +1, -1,
// +Stride() and -Stride(), and a run always ends. Two steps from a square, and three down, are still in the arrays.
class MatchingBoard {
  public:
    using Colors = MatchingRulesTable::Colors;
    enum class Special : std::uint8_t { None, Explosive, Rainbow };

    explicit MatchingBoard(GameplayController& gameplayController);

    // To be called before reading. It costs as much as there are changes.
    void Refresh();

    int Stride() const { return stride; }
    int FirstPlace() const { return PlaceOf({0, 0}); }
    int EndPlace() const { return endPlace; }
    int PlaceOf(IntVector2 position) const { return position.x + 1 + (position.y + 2) * stride; }
    Ptr<CellStack> CellStackAt(int place) const { return cellStacks[place]; }  // none around the board

    // None where no tiles stand, and for those that another system holds unless they are falling.
    Colors ColorsAt(int place) const { return colors[place]; }
    Colors ColorsAt(IntVector2 position) const;
    bool DoesMatch(int place1, int place2) const { return colors[place1] & colors[place2]; }
    const Colors* AllColors() const { return colors.data(); }      // by place, for whoever compares many at once
    std::uint32_t ColorRevision() const { return colorRevision; }  // changes with every colour

    // The piece on top, whoever holds it.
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
