/*
 * Hands destroyed tiles, cells and attachments to PresentationDestructionUtility, which does the
 * actual removal. Two kinds need a step before that: a TNT barrel sets off an explosion feedback
 * where it stands, and the main cell of an artifact moves into a container of its own. Both steps
 * need the view, so they come before the utility is called.
 */
#include "board/engine/DestructionSystem.h"
#include "board/model/kinds/Buried.h"
#include "board/model/kinds/Explosives.h"
#include "board/view/CellPresenter.h"
#include "board/view/GameplayFeedback.h"
#include "board/view/PresentationDestructionUtility.h"
#include "board/view/ViewOf.h"
#include "kit/Type.h"
#include "kit/ValueType.h"

namespace {

// Takes everything off the board that the rules have destroyed.
class PresentationDestructionHandler : public Base, public DefaultDestructionPresentationHandler {
  public:
    void Destroy(Tile& tile, Delegate<> onComplete) override;
    void Destroy(Cell& cell) override;
    void Destroy(HitableCellAttachment& attachment) override;

    void Describe(Fields& field) override;

  private:
    Ref<ExplosionPresentationFeedbackHandler> explosionPresentationFeedbackHandler;
    Ref<Node> destructionTopContainer;  // for artifacts that were dug out and now lie above the board
};

const Named<PresentationDestructionHandler, Base> named(
    "Zoror3.Presentation.Gameplay.LogicPresentationHandlers.PresentationDestructionHandler");

}  // namespace

void PresentationDestructionHandler::Destroy(Tile& tile, Delegate<> onComplete) {
    // Only a barrel has its presenter looked up. Other tiles, and a barrel that has no view, go
    // straight to the utility.
    const Ptr<TilePresenter> view = As<TNTBarrel>(tile) ? PresenterOf(tile) : nullptr;
    if (view) explosionPresentationFeedbackHandler->PlayAFeedbackIn(view->GetNode().WorldPosition());
    // The utility alone decides when onComplete is called; the explosion feedback isn't waited
    // for.
    PresentationDestructionUtility::Destroy(tile, std::move(onComplete));
}

void PresentationDestructionHandler::Destroy(Cell& cell) {
    // The artifact keeps its world position while its parent changes, so it doesn't jump. Its cell
    // needs a CellPresenter here.
    if (As<AbstractArtifactMainCell>(cell))
        cell.GetComponent<CellPresenter>()->GetNode().SetParent(*destructionTopContainer, Keep::World);
    PresentationDestructionUtility::Destroy(cell);
}

void PresentationDestructionHandler::Destroy(HitableCellAttachment& attachment) {
    PresentationDestructionUtility::Destroy(attachment);
}

void PresentationDestructionHandler::Describe(Fields& field) {
    Base::Describe(field);
    field("explosionPresentationFeedbackHandler", explosionPresentationFeedbackHandler);
    field("destructionTopContainer", destructionTopContainer);
}
