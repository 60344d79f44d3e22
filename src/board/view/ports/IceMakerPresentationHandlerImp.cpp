/*
 * Throws ice cubes from an ice maker onto target squares. Cubes are taken from the maker's view,
 * and for each target a copy of the element molde starts at a cube's place and size and flies
 * through Throw of the base. onTargetReached is called when an element has burst, and onCompleted
 * once the bursts are all counted.
 */
#include "board/mechanics/IceMakerSystem.h"
#include "board/view/ViewOf.h"
#include "board/view/pieces/IceMakerTilePresenter.h"
#include "board/view/pieces/LemonadeTrayTilePresenter.h"
#include "board/view/ports/ElementThrowingPort.h"
#include "kit/Type.h"
#include "kit/ValueType.h"

namespace {

class IceMakerPresentationHandlerImp : public ElementThrowingPort, public IceMakerPresentationHandler {
  public:
    void StartPoping(IceMakerMainTile& mainTile, const std::vector<Ptr<CellStack>>& targets,
                     Delegate<int> onTargetReached, Delegate<> onCompleted) override;
    void StartRemoving(IceMakerMainTile& mainTile, Delegate<> onRemoveCompleted) override;
    void Describe(Fields& field) override;

  private:
    Ref<IceMakerElementPresenter> iceElementMolde;
};

const Named<IceMakerPresentationHandlerImp, Base> named(
    "Zoror3.Presentation.Gameplay.LogicPresentationHandlers.IceMakerPresentationHandlerImp");

}  // namespace

void IceMakerPresentationHandlerImp::StartPoping(IceMakerMainTile& mainTile, const std::vector<Ptr<CellStack>>& targets,
                                                 Delegate<int> onTargetReached, Delegate<> onCompleted) {
    auto& view = ViewOf<IceMakerTilePresenter>(mainTile);
    view.StartPoping();
    // The view must give at least one cube per target: with three targets, cubes 0 to 2 are read
    // below.
    const std::vector<Ptr<Node>> cubes = view.PopRandomIceCubes(targets.size());
    const Delegate<> allBurst = Movements::AfterAll(targets.size(), std::move(onCompleted));
    for (std::size_t i = 0; i < targets.size(); ++i) {
        Node& element = iceElementMolde->GetNode().Copy(*effectTarget);
        // The call to at() throws if there are too few cubes, so the plain access after it is in
        // range.
        element.SetWorldPosition(cubes.at(i)->WorldPosition());
        element.SetScale(cubes[i]->Scale());
        element.SetActive(true);
        Throw(*element.Get<IceMakerElementPresenter>(), *targets[i], {*this, [i, onTargetReached, allBurst] {
                                                                          // The index goes first, so the last target is
                                                                          // reported before onCompleted.
                                                                          onTargetReached(int(i));
                                                                          allBurst();
                                                                      }});
    }
}

void IceMakerPresentationHandlerImp::StartRemoving(IceMakerMainTile& mainTile, Delegate<> onRemoveCompleted) {
    ViewOf<IceMakerTilePresenter>(mainTile).StartRemoving(std::move(onRemoveCompleted));
}

void IceMakerPresentationHandlerImp::Describe(Fields& field) {
    // ElementThrowingPort adds no fields of its own, so its base is described directly.
    FlyingPort::Describe(field);
    field("iceElementMolde", iceElementMolde);
}
