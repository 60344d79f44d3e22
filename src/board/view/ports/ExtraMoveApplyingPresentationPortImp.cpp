/*
 * Shows the gain of extra moves in the level's display. Setup stores the game state, and
 * PlayExtraMoveEffect goes through it to the movement presenter, handing over where the tile lies
 * and how many moves it gives.
 */
#include "board/engine/ExtraMoveApplyingSystem.h"
#include "board/engine/MatchingComboSystem.h"
#include "board/model/kinds/Collectables.h"
#include "board/view/ViewOf.h"
#include "board/view/hud/LevelStatePresentationController.h"
#include "board/view/screen/GameplayState.h"
#include "board/view/screen/PresentationController.h"
#include "kit/Type.h"

namespace {

class ExtraMoveApplyingPresentationPortImp : public PresentationController, public ExtraMoveApplyingPresentationPort {
  public:
    // Must run before the first effect, which reaches the display through this reference.
    void Setup(GameplayState& gameState) override { gameplayState = gameState; }
    void PlayExtraMoveEffect(ExtraMove& extraMoveTile) override;

  private:
    Ref<GameplayState> gameplayState;
};

const Named<ExtraMoveApplyingPresentationPortImp, Base> named(
    "Zoror3.Presentation.Gameplay.LogicPresentationHandlers.ExtraMoveApplyingPresentationPortImp");

}  // namespace

void ExtraMoveApplyingPresentationPortImp::PlayExtraMoveEffect(ExtraMove& extraMoveTile) {
    // The place comes from the tile's parent, so the tile must still be attached to one.
    const Node& view = ViewOf(*extraMoveTile.Parent());
    gameplayState->Hud().StoppingCondition().MovementPresenter().HandleExtraMovesEffect(view.WorldPosition(),
                                                                                        extraMoveTile.moveAmount);
}
