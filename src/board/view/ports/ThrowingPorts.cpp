#include "board/view/ports/ThrowingPorts.h"

#include "board/view/CellStackPresenter.h"
#include "board/view/MoldeDatabases.h"

namespace {

const Node& ViewOfSquare(const CellStack& square) { return square.GetComponent<CellStackPresenter>()->GetNode(); }

}  // namespace

void ChickenNestPresentationHandlerImp::PlaceGeneratedTilesIn(CellStack& origin,
                                                              const std::vector<Ptr<CellStack>>& targets,
                                                              Delegate<int> onTargetReached, Delegate<> onCompleted) {
    Throw("board/chick", ViewOfSquare(origin), targets, std::move(onTargetReached), std::move(onCompleted));
}

void ChickenNestPresentationHandlerImp::StartRemoving(ChickenNest& chickenNest) {
    PresenterOf(chickenNest)->Play("pop");
}

void GardenGenerationPresentationHandlerImp::PlaceGeneratedTiles(CellStack& origin,
                                                                 const std::vector<Ptr<CellStack>>& targets,
                                                                 Delegate<int> onTargetReached,
                                                                 Delegate<> onCompleted) {
    Throw("board/vase-flower-bud", ViewOfSquare(origin), targets, std::move(onTargetReached), std::move(onCompleted));
}

void IceMakerPresentationHandlerImp::StartPoping(IceMakerMainTile& mainTile, const std::vector<Ptr<CellStack>>& targets,
                                                 Delegate<int> onTargetReached, Delegate<> onCompleted) {
    TilePresenter& view = *PresenterOf(mainTile);
    view.Play("hit");
    Throw("board/ice-cube", view.GetNode(), targets, std::move(onTargetReached),
          {mainTile, [&mainTile, onCompleted] {
               onCompleted();
               if (const auto left = PresenterOf(mainTile)) left->Refresh();
           }});
}

void IceMakerPresentationHandlerImp::StartRemoving(IceMakerMainTile& mainTile, Delegate<> onRemoveCompleted) {
    PresenterOf(mainTile)->Play("pop", std::move(onRemoveCompleted));
}

void LemonadeTrayPresentationHandler::StartPoping(LemonadeTray& mainTile, CellStack& target, Delegate<> onTargetReached,
                                                  Delegate<> onComplete) {
    const Ptr<CellStack> targets[] = {target};
    Throw("board/lemonade", PresenterOf(mainTile)->GetNode(), targets,
          {*this, [onTargetReached](int) { onTargetReached(); }}, std::move(onComplete));
}

void LemonadeTrayPresentationHandler::StartRemoving(LemonadeTray& mainTile, Delegate<> onRemoveCompleted) {
    PresenterOf(mainTile)->Play("pop", std::move(onRemoveCompleted));
}

void DuckPresentationHandlerImp::PlaceGeneratedTilesIn(Duck& duck, CellStack& origin,
                                                       const std::vector<Ptr<CellStack>>& targets,
                                                       Delegate<int> onTargetReached, Delegate<> onCompleted) {
    const Delegate<> landed = Movements::AfterAll(targets.size(), std::move(onCompleted));
    for (std::size_t i = 0; i < targets.size(); ++i) {
        const DuckItem& item = duck.GetChildItemAtIndex(i);
        Throw(DrawingOf(*item.Item, item.Color), ViewOfSquare(origin), {&targets[i], 1},
              {*this, [onTargetReached, i](int) { onTargetReached(static_cast<int>(i)); }}, landed);
        Node& thrown = effectTarget->ChildAt(effectTarget->ChildCount() - 1);
        thrown.SetScale(0.36f);  // as the duck carries it
        ScaleTo(thrown, 1, 0.3f);
    }
}

void DuckPresentationHandlerImp::StartRemoving(Duck& duck) { PresenterOf(duck)->Play("disappear"); }

void DuckPresentationHandlerImp::Move(const std::vector<SwimmingData<Duck>>& movementData,
                                      Delegate<const SwimmingData<Duck>&> onCompleted) {
    for (const SwimmingData<Duck>& movement : movementData)
        Movements::Hop(*movement.swimmer, {*this, [movement, onCompleted] { onCompleted(movement); }});
}
