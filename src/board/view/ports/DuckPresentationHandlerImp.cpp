/*
 * Shows on screen what the rules do with ducks: items fly out of a duck onto target squares, a
 * duck is removed, and a duck dives at one square and comes up at another. The flights and the
 * dive report back through callbacks, while the removal animation has none. The flights use the
 * effect target and movement settings of FlyingPort, and Describe lists those together with the
 * two scale values.
 */
#include "board/mechanics/DuckDestructionSystem.h"
#include "board/mechanics/DuckMovementSystem.h"
#include "board/view/ViewOf.h"
#include "board/view/pieces/DuckTilePresenter.h"
#include "board/view/ports/FlyingPort.h"
#include "kit/Type.h"
#include "kit/ValueType.h"

namespace {

// Throws what a duck carries, and lets the duck dive from one square to another.
class DuckPresentationHandlerImp : public FlyingPort,
                                   public DuckDestructionPresentationHandler,
                                   public DuckMovementPresentationHandler {
  public:
    void PlaceGeneratedTilesIn(Duck& duck, CellStack& origin, const std::vector<Ptr<CellStack>>& targets,
                               Delegate<int> onTargetReached, Delegate<> onCompleted) override;
    void StartRemoving(Duck& duck) override;
    void Move(const std::vector<SwimmingData<Duck>>& movementData,
              Delegate<const SwimmingData<Duck>&> onCompleted) override;
    void Describe(Fields& field) override;

  private:
    float scaleAmount = 1;  // of the items when they land
    float scaleSpeed = 0;   // seconds until they have that size
};

const Named<DuckPresentationHandlerImp, Base> named(
    "Zoror3.Presentation.Gameplay.LogicPresentationHandlers.DuckPresentationHandlerImp");

}  // namespace

void DuckPresentationHandlerImp::PlaceGeneratedTilesIn(Duck& duck, CellStack& origin,
                                                       const std::vector<Ptr<CellStack>>& targets,
                                                       Delegate<int> onTargetReached, Delegate<> onCompleted) {
    // Counts the landings: with three targets, onCompleted waits until landed has been called
    // three times.
    const Delegate<> landed = Movements::AfterAll(targets.size(), std::move(onCompleted));
    for (std::size_t i = 0; i < targets.size(); ++i) {
        Node& item = ViewOf<DuckTilePresenter>(duck).GeCurrentItem();
        // The item leaves the duck's node, so its flight does not depend on the duck.
        item.SetParent(*effectTarget, Keep::World);
        item.SetWorldPosition(ViewOf(origin).WorldPosition());
        ScaleTo(item, scaleAmount, scaleSpeed);
        Movements::Fly(item, ViewOf(*targets[i]).WorldPosition(), movementInfo)
            .OnComplete({*this, [item = Ref(item), i, onTargetReached, landed] {
                             // The index is reported before the landing is counted, so the last
                             // target is known before onCompleted.
                             onTargetReached(int(i));
                             landed();
                             if (item) item->Destroy();
                         }});
    }
}

void DuckPresentationHandlerImp::StartRemoving(Duck& duck) {
    ViewOf<DuckTilePresenter>(duck).PlayDestroyingAnimation();
}

void DuckPresentationHandlerImp::Move(const std::vector<SwimmingData<Duck>>& movementData,
                                      Delegate<const SwimmingData<Duck>&> onCompleted) {
    // The callback keeps its own copy of the movement, as the vector may be gone when the
    // animation ends.
    for (const SwimmingData<Duck>& movement : movementData)
        ViewOf<DuckTilePresenter>(*movement.swimmer)
            .PlayDisapperAnimation({*this, [movement, onCompleted] {
                                        // The rules hear of the dive first and can move the duck
                                        // while it is out of sight. Its view is looked up again
                                        // afterwards, as there may be none by then.
                                        onCompleted(movement);
                                        if (const auto view = PresenterOf(*movement.swimmer))
                                            As<DuckTilePresenter>(*view)->PlayAppearAnimation({});
                                    }});
}

void DuckPresentationHandlerImp::Describe(Fields& field) {
    FlyingPort::Describe(field);
    field("scaleAmount", scaleAmount);
    field("scaleSpeed", scaleSpeed);
}
