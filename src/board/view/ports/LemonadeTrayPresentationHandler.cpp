/*
 * Shows what happens to a lemonade tray by asking its tile presenter for a lemonade and then
 * throwing or destroying it. A thrown lemonade reports back on landing, while a lost one plays its
 * effect with nobody waiting. Removing the tray itself is left to the presenter, which receives
 * the caller's completion callback.
 */
#include "board/mechanics/LemonadeTraySystem.h"
#include "board/view/ViewOf.h"
#include "board/view/pieces/LemonadeTrayTilePresenter.h"
#include "board/view/ports/ElementThrowingPort.h"
#include "kit/Type.h"

namespace {

class LemonadeTrayPresentationHandler : public ElementThrowingPort, public LemonadeTrayPresentationHandlerPort {
  public:
    void StartPoping(LemonadeTray& mainTile, CellStack& target, Delegate<> onTargetReached,
                     Delegate<> onComplete) override;
    void LoseLemonade(LemonadeTray& mainTile) override;
    void StartRemoving(LemonadeTray& mainTile, Delegate<> onRemoveCompleted) override;
};

// Ties the class to this name string when the program's static objects are built. The string must
// stay as it is wherever the class is looked up by it.
const Named<LemonadeTrayPresentationHandler, Base> named(
    "Zoror3.Presentation.Gameplay.LogicPresentationHandlers.LemonadeTrayPresentationHandler");

}  // namespace

void LemonadeTrayPresentationHandler::StartPoping(LemonadeTray& mainTile, CellStack& target, Delegate<> onTargetReached,
                                                  Delegate<> onComplete) {
    // One landing answers both callbacks, and the order matters to the caller: the target counts
    // as reached before the whole action counts as complete. The delegates are captured by copy
    // because the throw ends after this call has returned.
    Throw(ViewOf<LemonadeTrayTilePresenter>(mainTile).PopLemonade(), target, {*this, [onTargetReached, onComplete] {
                                                                                  onTargetReached();
                                                                                  onComplete();
                                                                              }});
}

void LemonadeTrayPresentationHandler::LoseLemonade(LemonadeTray& mainTile) {
    // The lemonade is popped just as for a throw, but it is destroyed without flying to a target.
    // The empty delegate means that no logic waits for the effect.
    ViewOf<LemonadeTrayTilePresenter>(mainTile).PopLemonade().PlayDestroyEffect({});
}

void LemonadeTrayPresentationHandler::StartRemoving(LemonadeTray& mainTile, Delegate<> onRemoveCompleted) {
    ViewOf<LemonadeTrayTilePresenter>(mainTile).StartRemoving(std::move(onRemoveCompleted));
}
