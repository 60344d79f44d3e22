#include "board/view/ports/LadyBugPresentationHandler.h"

#include "board/view/pieces/DuckTilePresenter.h"
#include "board/view/pieces/LadyBugElementPresenter.h"
#include "board/view/ports/Movements.h"
#include "kit/Type.h"
#include "kit/ValueType.h"

const Named<LadyBugPresentationHandler, Base> named(
    "Zoror3.Presentation.Gameplay.LogicPresentationHandlers.LadyBugPresentationHandler");

void LadyBugPresentationHandler::MoveToBoard(const Type&, CellStack& target, Delegate<> onPlacedAction) {
    ladyBugElementPresenter->MoveTilePresentationTo(target, *effectTarget, movementInfo, std::move(onPlacedAction));
}

void LadyBugPresentationHandler::RemoveLadyBugs(const std::vector<Ptr<LadyBug>>& ladyBugs,
                                                Delegate<> onRemoveCompleted) {
    const Delegate<> gone = Movements::AfterAll(ladyBugs.size(), std::move(onRemoveCompleted));
    for (const Ptr<LadyBug> ladyBug : ladyBugs) {
        ladyBugElementPresenter->MoveTilePresentationOut(PresenterOf(*ladyBug)->GetNode(), *effectTarget, movementInfo,
                                                         {*this, [ladyBug, gone] {
                                                              if (const auto left = PresenterOf(*ladyBug))
                                                                  left->Destroy();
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
