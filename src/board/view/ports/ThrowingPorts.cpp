/*
 * Shows how nests, gardens, ice makers, lemonade trays and ducks send pieces to other squares.
 * Nests and gardens hand over to an inherited `Throw`; ice makers and trays use the one in
 * `ElementThrowingPort`, whose element bursts on landing; ducks fly their items themselves. Where
 * a batch is counted here, each landing first reports its index and then counts down a shared
 * delegate, so the batch completes last. Removal is left to the piece's own presenter.
 */
#include "board/view/ports/ThrowingPorts.h"

#include "board/view/ViewOf.h"
#include "board/view/pieces/CreaturePresenters.h"
#include "board/view/pieces/ThrowerPresenters.h"
#include "kit/ValueType.h"

void ChickenNestPresentationHandlerImp::PlaceGeneratedTilesIn(CellStack& origin,
                                                              const std::vector<Ptr<CellStack>>& targets,
                                                              Delegate<int> onTargetReached, Delegate<> onCompleted) {
    // The throw needs nothing from the nest itself, only the square it starts from.
    Throw(origin, targets, std::move(onTargetReached), std::move(onCompleted));
}

void ChickenNestPresentationHandlerImp::StartRemoving(ChickenNest& chickenNest) {
    ViewOf<ChickenNestTilePresenter>(chickenNest).PlayDestroyingAnimation();
}

void GardenGenerationPresentationHandlerImp::PlaceGeneratedTiles(CellStack& origin,
                                                                 const std::vector<Ptr<CellStack>>& targets,
                                                                 Delegate<int> onTargetReached,
                                                                 Delegate<> onCompleted) {
    Throw(origin, targets, std::move(onTargetReached), std::move(onCompleted));
}

void ElementThrowingPort::Throw(ThrownElementPresenter& element, const CellStack& target, Delegate<> onBurst) {
    element.PlayPopingEffect();
    // Grows or shrinks the element to full size in a quarter of a second, whatever scale it was
    // given before, while it is already flying.
    ScaleTo(element.GetNode(), 1, 0.25f);
    Movements::Gather(element.GetNode(), *effectTarget, ViewOf(target).WorldPosition(), movementInfo,
                      {*this, [element = Ref(element), onBurst] {
                           // An element that vanished on its way still reports its burst, or the
                           // count in `StartPoping` would never be reached and the rules would
                           // wait forever.
                           if (!element) return onBurst();
                           element->PlayDestroyEffect(onBurst);
                       }});
}

void IceMakerPresentationHandlerImp::StartPoping(IceMakerMainTile& mainTile, const std::vector<Ptr<CellStack>>& targets,
                                                 Delegate<int> onTargetReached, Delegate<> onCompleted) {
    auto& view = ViewOf<IceMakerTilePresenter>(mainTile);
    view.StartPoping();
    const std::vector<Ptr<Node>> cubes = view.PopRandomIceCubes(targets.size());
    // Each target must call this once: with 3 targets, `onCompleted` comes with the third burst,
    // whichever element that is.
    const Delegate<> allBurst = Movements::AfterAll(targets.size(), std::move(onCompleted));
    for (std::size_t i = 0; i < targets.size(); ++i) {
        // Each cube that flies is a copy of the molde. It takes over place and scale of the popped
        // cube before it becomes active, so it seems to be the same cube.
        Node& element = iceElementMolde->GetNode().Copy(*effectTarget);
        // `at` throws if the presenter gave fewer cubes than there are targets; after it, the
        // plain index in the next line is within range.
        element.SetWorldPosition(cubes.at(i)->WorldPosition());
        element.SetScale(cubes[i]->Scale());
        element.SetActive(true);
        Throw(*element.Get<IceMakerElementPresenter>(), *targets[i], {*this, [i, onTargetReached, allBurst] {
                                                                          // The index goes first, so the rules have handled
                                                                          // every target by the time `onCompleted` runs.
                                                                          onTargetReached(int(i));
                                                                          allBurst();
                                                                      }});
    }
}

void IceMakerPresentationHandlerImp::StartRemoving(IceMakerMainTile& mainTile, Delegate<> onRemoveCompleted) {
    ViewOf<IceMakerTilePresenter>(mainTile).StartRemoving(std::move(onRemoveCompleted));
}

void IceMakerPresentationHandlerImp::Describe(Fields& field) {
    FlyingPort::Describe(field);
    field("iceElementMolde", iceElementMolde);
}

void LemonadeTrayPresentationHandler::StartPoping(LemonadeTray& mainTile, CellStack& target, Delegate<> onTargetReached,
                                                  Delegate<> onComplete) {
    // One lemonade for one target, so no counting is needed: both delegates run at the burst,
    // target first.
    Throw(ViewOf<LemonadeTrayTilePresenter>(mainTile).PopLemonade(), target, {*this, [onTargetReached, onComplete] {
                                                                                  onTargetReached();
                                                                                  onComplete();
                                                                              }});
}

void LemonadeTrayPresentationHandler::StartRemoving(LemonadeTray& mainTile, Delegate<> onRemoveCompleted) {
    ViewOf<LemonadeTrayTilePresenter>(mainTile).StartRemoving(std::move(onRemoveCompleted));
}

void DuckPresentationHandlerImp::PlaceGeneratedTilesIn(Duck& duck, CellStack& origin,
                                                       const std::vector<Ptr<CellStack>>& targets,
                                                       Delegate<int> onTargetReached, Delegate<> onCompleted) {
    // Counts landings, not launches: the items start together and may arrive in any order.
    const Delegate<> landed = Movements::AfterAll(targets.size(), std::move(onCompleted));
    for (std::size_t i = 0; i < targets.size(); ++i) {
        // Asked anew for every target, as each flight takes an item out of the duck's view and
        // destroys it at the end.
        Node& item = ViewOf<DuckTilePresenter>(duck).GeCurrentItem();
        // Hung onto the effect's node, the item no longer moves or vanishes with the duck. The
        // next line then puts it on the origin's square.
        item.SetParent(*effectTarget, Keep::World);
        item.SetWorldPosition(ViewOf(origin).WorldPosition());
        ScaleTo(item, scaleAmount, scaleSpeed);
        Movements::Fly(item, ViewOf(*targets[i]).WorldPosition(), movementInfo)
            .OnComplete({*this, [item = Ref(item), i, onTargetReached, landed] {
                             // The rules hear of the landing while the item is still there, so
                             // they can put the real tile in place before it goes. The item may be
                             // gone already, but both reports are made anyway.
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
    // Every duck gets its own callback, and `onCompleted` runs once for each movement. With an
    // empty list it is never called.
    for (const SwimmingData<Duck>& movement : movementData)
        ViewOf<DuckTilePresenter>(*movement.swimmer)
            .PlayDisapperAnimation({*this, [movement, onCompleted] {
                                        // Runs while the duck is hidden, so the rules can move it
                                        // to its new square unseen. The movement is copied, as the
                                        // caller's list may be gone by then.
                                        onCompleted(movement);
                                        // Looked up again because the rules may have removed the
                                        // duck in the call above. Nobody waits for the appearing
                                        // animation, hence the empty delegate.
                                        if (const auto view = PresenterOf(*movement.swimmer))
                                            As<DuckTilePresenter>(*view)->PlayAppearAnimation({});
                                    }});
}

void DuckPresentationHandlerImp::Describe(Fields& field) {
    FlyingPort::Describe(field);
    field("scaleAmount", scaleAmount);
    field("scaleSpeed", scaleSpeed);
}
