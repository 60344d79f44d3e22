/*
 * Moves ladybugs between squares, onto the board and off it. Moves between squares go to Climb of
 * ClimberPort, while the ways onto and off the board share one element presenter, one effect
 * target and one set of movement settings. Those are listed by Describe next to the fields of
 * ClimberPort.
 */
#include "board/mechanics/LadyBugGenerationSystem.h"
#include "board/view/pieces/DuckTilePresenter.h"
#include "board/view/pieces/LadyBugElementPresenter.h"
#include "board/view/ports/ClimberPort.h"
#include "board/view/ports/CurvedMovementInfo.h"
#include "board/view/ports/Movements.h"
#include "kit/Type.h"
#include "kit/ValueType.h"

namespace {

class LadyBugPresentationHandler : public ClimberPort, public LadyBugPresentationHandlerPort {
  public:
    void Move(const std::vector<MovementGroup>& movementGroups, Delegate<const MovementGroup&> onMoveCompleted,
              Delegate<> onCompleted) override {
        Climb(movementGroups, std::move(onMoveCompleted), std::move(onCompleted));
    }
    void MoveToBoard(const Type& tileTypeToMove, CellStack& target, Delegate<> onPlacedAction) override;
    void RemoveLadyBugs(const std::vector<Ptr<LadyBug>>& ladyBugs, Delegate<> onRemoveCompleted) override;
    void Describe(Fields& field) override;

  private:
    Ref<Node> effectTarget;
    CurvedMovementInfo movementInfo;
    Ref<LadyBugElementPresenter> ladyBugElementPresenter;
};

const Named<LadyBugPresentationHandler, Base> named(
    "Zoror3.Presentation.Gameplay.LogicPresentationHandlers.LadyBugPresentationHandler");

}  // namespace

void LadyBugPresentationHandler::MoveToBoard(const Type&, CellStack& target, Delegate<> onPlacedAction) {
    // The type is ignored, so the same flight is asked for whatever tile is to be placed.
    ladyBugElementPresenter->MoveTilePresentationTo(target, *effectTarget, movementInfo, std::move(onPlacedAction));
}

void LadyBugPresentationHandler::RemoveLadyBugs(const std::vector<Ptr<LadyBug>>& ladyBugs,
                                                Delegate<> onRemoveCompleted) {
    // Counts the ladybugs that are gone: with three in the list, onRemoveCompleted waits for three
    // calls.
    const Delegate<> gone = Movements::AfterAll(ladyBugs.size(), std::move(onRemoveCompleted));
    for (const Ptr<LadyBug> ladyBug : ladyBugs) {
        ladyBugElementPresenter->MoveTilePresentationOut(PresenterOf(*ladyBug)->GetNode(), *effectTarget, movementInfo,
                                                         {*this, [ladyBug, gone] {
                                                              // Looked up again after the flight, since the view
                                                              // may have gone in the meantime.
                                                              if (const auto view = PresenterOf(*ladyBug))
                                                                  view->Destroy();
                                                              // Called with or without a view, as the count would
                                                              // otherwise stay short and onRemoveCompleted would
                                                              // not come.
                                                              gone();
                                                          }});
    }
}

void LadyBugPresentationHandler::Describe(Fields& field) {
    ClimberPort::Describe(field);
    field("effectTarget", effectTarget);
    field("movementInfo", movementInfo);
    field("ladyBugElementPresenter", ladyBugElementPresenter);
}
