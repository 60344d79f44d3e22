/*
 * Moves a mole's view when the mole changes place or is captured. Both methods look up the
 * TileStackPresenter that is to own the mole and hand it, with the parent of its node, to the
 * mole's tile presenter. They differ in where the owner comes from: the destination's tile stack
 * for a move, the mole's own parent for a capture.
 */
#include "board/mechanics/MoleSystem.h"
#include "board/view/ViewOf.h"
#include "board/view/pieces/MoleTilePresenter.h"
#include "foundation/platform/Base.h"
#include "kit/Type.h"

namespace {

class MolePresentationHandlerImp : public Base, public MolePresentationHandler {
  public:
    void HandleMoleMoved(Mole& mole, CellStack& destinationCellStack) override;
    void HandleMoleCaptured(Mole& mole, CellStack& sourceCellStack) override;
};

const Named<MolePresentationHandlerImp, Base> named(
    "Zoror3.Presentation.Gameplay.LogicPresentationHandlers.MolePresentationHandlerImp");

}  // namespace

void MolePresentationHandlerImp::HandleMoleMoved(Mole& mole, CellStack& destinationCellStack) {
    // The destination must already hold a tile stack, as it is used unchecked. Its presenter may
    // be missing, in which case null is passed for the parent node.
    const auto owner = destinationCellStack.CurrentTileStack()->GetComponent<TileStackPresenter>();
    ViewOf<MoleTilePresenter>(mole).PlayRelocation(owner, owner ? owner->GetNode().Parent() : nullptr);
}

void MolePresentationHandlerImp::HandleMoleCaptured(Mole& mole, CellStack& sourceCellStack) {
    // Read from the mole itself, so the model must already have given it a parent. The source cell
    // stack supplies only the world position.
    const auto owner = mole.Parent()->GetComponent<TileStackPresenter>();
    ViewOf<MoleTilePresenter>(mole).PrepareCapture(owner, ViewOf(sourceCellStack).WorldPosition(),
                                                   owner ? owner->GetNode().Parent() : nullptr);
}
