/*
 * Shows how grass, honey, ivy and roots spread over the board. Grass is a matter of delays, honey
 * is a copied node that plays a clip and fades, and ivy and roots play animations on views that
 * already exist. Where a method takes a callback, it marks the moment from which the rules may go
 * on.
 */
#include "board/view/ports/GrowthPorts.h"

#include "board/view/CellPresenter.h"
#include "board/view/CellStackPresenter.h"
#include "board/view/pieces/RootsTilePresenter.h"
#include "board/view/ports/Movements.h"
#include "kit/ValueType.h"

namespace {

// Gives a pointer, so that Destroy can find out that a root has no view; the other callers need
// the view to exist.
Ptr<RootsTilePresenter> ViewOf(const Tile& roots) { return As<RootsTilePresenter>(PresenterOf(roots)); }

}  // namespace

void GrassSackOpeningPresentationPort::ProcessGrassCreatingIn(CellStack& cellStack, int distanceFromOrigin,
                                                              Delegate<CellStack&> onCompleted) {
    DelayCall(Seconds(propagationRate * float(distanceFromOrigin)),
              [&cellStack, onCompleted] { onCompleted(cellStack); });
}

void GrassSackOpeningPresentationPort::ProcessArtifactOpening(ArtifactMainCell& artifact,
                                                              Delegate<ArtifactMainCell&> onCompleted) {
    CellPresenter& view = *artifact.GetComponent<CellPresenter>();
    view.SetVisible(false);
    DelayCall(Seconds(2 * propagationRate), [&view, &artifact, onCompleted] {
        // Comes before the view is shown again, so what the callback changes at once is hidden
        // until then.
        onCompleted(artifact);
        view.SetVisible(true);
    });
}

void GrassSackOpeningPresentationPort::Describe(Fields& field) {
    Base::Describe(field);
    field("propagationRate", propagationRate);
}

void HoneyExpansionPresentationHandlerImp::HandleGrowth(CellStack& cellStack, Delegate<> onCompleted) {
    Node& drop = honeyExpansionEffectMolde->Copy(*targetTransform);
    drop.SetWorldPosition(cellStack.GetComponent<CellStackPresenter>()->GetNode().WorldPosition());
    drop.SetActive(true);
    Movements::PlayClip(
        drop, "appear",
        {*this, [drop = Ref(drop), onCompleted] {
             // The rules go on as soon as the clip ends; the drop stays for 0.25 seconds and fades
             // for 0.15, so it is gone 0.4 seconds later.
             onCompleted();
             if (!drop) return;
             FadeTo(*drop->Get<Image>(), 0, 0.15f).SetDelay(0.25f).OnComplete({*drop, [drop] { drop->Destroy(); }});
         }});
}

void HoneyExpansionPresentationHandlerImp::Describe(Fields& field) {
    Base::Describe(field);
    field("honeyExpansionEffectMolde", honeyExpansionEffectMolde);
    field("targetTransform", targetTransform);
}

void IvyExpansionPresentationHandlerImp::ShowBushGrowIn(CellStack& cellStack) {
    PresenterOf(cellStack.CurrentTileStack()->Top())->Play("appear");
}

void IvyExpansionPresentationHandlerImp::ShowRootGrowIn(CellStack& cellStack) {
    cellStack.Top().GetComponent<CellPresenter>()->Play("appear");
}

void RootsPresentationHandlerImp::HandleHeadGrowth(Roots& head) { ViewOf(head)->PlayGrowAnimation({}); }

void RootsPresentationHandlerImp::HandleGrowth(RootsBody& body, Delegate<> onCompleted) {
    ViewOf(body)->PlayGrowAnimation(std::move(onCompleted));
}

void RootsPresentationHandlerImp::HandleHeadAnimation(Roots& head) { ViewOf(head)->PlayIdleAnimation(); }

void RootsPresentationHandlerImp::Destroy(RootsBody& body, Delegate<> onCompleted) {
    // onCompleted is passed on or called on both paths, as the rules would otherwise wait for a
    // root without a view.
    if (const auto view = ViewOf(body))
        view->PlayDestroyAnimation(std::move(onCompleted));
    else  // a hit took it
        onCompleted();
}
