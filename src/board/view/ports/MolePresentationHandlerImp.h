/*
 * Declares the board's listener for moles that move to another cell stack or are captured from
 * one.
 */
#pragma once

#include "board/mechanics/MoleSystem.h"
#include "foundation/platform/Base.h"

class MolePresentationHandlerImp : public Base, public MolePresentationHandler {
  public:
    void HandleMoleMoved(Mole& mole, CellStack& destinationCellStack) override;
    void HandleMoleCaptured(Mole& mole, CellStack& sourceCellStack) override;
};
