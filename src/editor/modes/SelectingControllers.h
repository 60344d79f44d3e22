/*
 * Makes selection tools for cakes, coconuts, ducks and louies from one template, in which only the
 * type of the piece differs.
 */
#pragma once

#include "board/model/kinds/Animals.h"
#include "board/model/kinds/Collectables.h"
#include "board/model/kinds/ColorCollectors.h"
#include "board/model/kinds/Duck.h"
#include "editor/modes/PieceEditingController.h"
#include "kit/Type.h"

// Selects pieces that have no values to edit. No mode uses these tools.
template <class Piece>
class TileSelectingController : public TileEditingController<Piece> {
  public:
    using TileEditingController<Piece>::TileEditingController;

  protected:
    // The name comes from the type, so a tool for another piece needs just an alias and no class
    // of its own.
    std::string_view PieceName() const override { return TypeOf<Piece>().ShortName(); }
};

using CakeEditingController = TileSelectingController<Cake>;
using CoconutEditingController = TileSelectingController<Coconut>;
using DuckEditingController = TileSelectingController<Duck>;
using LouieEditingController = TileSelectingController<Louie>;
