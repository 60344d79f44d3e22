/*
 * Drives a vacuum cleaner over a path of squares and tells the rules about each square it reaches.
 * The stages form a chain of callbacks: start effect, drive up to the last square, leaving effect,
 * drive over the last square, end effect, completion. Each stage starts the next, and the view is
 * checked again at each, because it can vanish in between.
 */
#include "board/mechanics/VacuumCleanerActivationSystem.h"
#include "board/view/ViewOf.h"
#include "board/view/pieces/VacuumCleanerTilePresenter.h"
#include "board/view/ports/Movements.h"
#include "foundation/platform/Base.h"
#include "kit/Type.h"
#include "kit/ValueType.h"

namespace {

class VacuumCleanerActivationPresentationHandlerImp : public Base, public VacuumCleanerActivationPresentationHandler {
  public:
    void Activate(VacuumCleaner& vacuumCleaner, const std::vector<Ptr<CellStack>>& path,
                  Delegate<CellStack&> onCellStackReached, Delegate<> onCompleted) override;
    void Describe(Fields& field) override;

  private:
    // World units for each second, so a longer path takes longer.
    float moveSpeed = 0;
    Ref<Node> targetContainer;
};

const Named<VacuumCleanerActivationPresentationHandlerImp, Base> named(
    "Zoror3.Presentation.Gameplay.LogicPresentationHandlers.VacuumCleanerActivationPresentationHandlerImp");

}  // namespace

void VacuumCleanerActivationPresentationHandlerImp::Activate(VacuumCleaner& vacuumCleaner,
                                                             const std::vector<Ptr<CellStack>>& path,
                                                             Delegate<CellStack&> onCellStackReached,
                                                             Delegate<> onCompleted) {
    const Ref<VacuumCleanerTilePresenter> view = ViewOf<VacuumCleanerTilePresenter>(vacuumCleaner);
    // The cleaner leaves its square's node for a container of its own; `Keep::World` stops it from
    // jumping when the parent changes.
    view->Owner().GetNode().SetParent(*targetContainer, Keep::World);
    // If the view is gone by then, this node moves in its place, as the rules still wait for each square.
    const auto drive = [this, view, onCellStackReached](Movements::Squares squares, Delegate<> onArrived) {
        Movements::Sweep(view ? view->GetNode() : GetNode(), squares, UnitsPerSecond(moveSpeed), onCellStackReached,
                         std::move(onArrived));
    };
    // Completion is reported even without a view, as the rules depend on it.
    const auto arrive = [view, onCompleted] {
        if (view) view->PlayEndEffect();
        onCompleted();
    };
    // Splits the path before its final square: with 5 squares, `first(4)` covers 0 to 3 and
    // `subspan(4)` only square 4. With one square the first leg is empty, with none both are, and
    // neither call leaves the range.
    const std::size_t last = path.empty() ? 0 : path.size() - 1;
    // The path is captured as a copy, since these stages run long after the caller's reference may
    // have ended.
    const auto leave = [this, view, path, last, drive, arrive] {
        if (view) view->PlayLeavingEffect();
        drive(Movements::Squares(path).subspan(last), {*this, arrive});
    };
    view->PlayStartEffect({*this, [this, view, path, last, drive, leave] {
                               if (view) view->PlayMovingEffect();
                               drive(Movements::Squares(path).first(last), {*this, leave});
                           }});
}

void VacuumCleanerActivationPresentationHandlerImp::Describe(Fields& field) {
    Base::Describe(field);
    field("moveSpeed", moveSpeed);
    field("targetContainer", targetContainer);
}
