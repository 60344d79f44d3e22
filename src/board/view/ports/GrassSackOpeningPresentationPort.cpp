#include "board/view/ports/GrassSackOpeningPresentationPort.h"

#include "board/view/CellPresenter.h"
#include "kit/Type.h"
#include "kit/ValueType.h"

const Named<GrassSackOpeningPresentationPort, Base> named(
    "Zoror3.Presentation.Gameplay.LogicPresentationHandlers.GrassSackOpeningPresentationPort");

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
        onCompleted(artifact);
        view.SetVisible(true);
    });
}

void GrassSackOpeningPresentationPort::Describe(Fields& field) {
    Base::Describe(field);
    field("propagationRate", propagationRate);
}
