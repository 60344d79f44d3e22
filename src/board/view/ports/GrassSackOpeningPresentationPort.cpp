/*
 * Paces the spread of grass from an opened sack. It creates nothing itself: it waits and then
 * calls back, and the wait for a square grows with its distance from the origin. An artifact is
 * hidden during its own wait, which uses the same rate.
 */
#include "board/mechanics/GrassSackOpeningSystem.h"
#include "board/view/CellPresenter.h"
#include "foundation/platform/Base.h"
#include "kit/Type.h"
#include "kit/ValueType.h"

namespace {

class GrassSackOpeningPresentationPort : public Base, public GrassSackOpeningPort {
  public:
    void ProcessGrassCreatingIn(CellStack& cellStack, int distanceFromOrigin,
                                Delegate<CellStack&> onCompleted) override;
    void ProcessArtifactOpening(ArtifactMainCell& artifact, Delegate<ArtifactMainCell&> onCompleted) override;
    void Describe(Fields& field) override;

  private:
    float propagationRate = 0;  // seconds for each square further out
};

const Named<GrassSackOpeningPresentationPort, Base> named(
    "Zoror3.Presentation.Gameplay.LogicPresentationHandlers.GrassSackOpeningPresentationPort");

}  // namespace

void GrassSackOpeningPresentationPort::ProcessGrassCreatingIn(CellStack& cellStack, int distanceFromOrigin,
                                                              Delegate<CellStack&> onCompleted) {
    // With a rate of 0.1, a square at distance 3 is reported after 0.3 seconds, and one at
    // distance 0 has a delay of zero. The square is held by reference and must outlive the wait.
    DelayCall(Seconds(propagationRate * float(distanceFromOrigin)),
              [&cellStack, onCompleted] { onCompleted(cellStack); });
}

void GrassSackOpeningPresentationPort::ProcessArtifactOpening(ArtifactMainCell& artifact,
                                                              Delegate<ArtifactMainCell&> onCompleted) {
    CellPresenter& view = *artifact.GetComponent<CellPresenter>();
    view.SetVisible(false);
    // As long as the grass takes to spread by two squares.
    DelayCall(Seconds(2 * propagationRate), [&view, &artifact, onCompleted] {
        // Reported while the view is still hidden, so what the callback changes at once is in
        // place when the artifact appears.
        onCompleted(artifact);
        view.SetVisible(true);
    });
}

void GrassSackOpeningPresentationPort::Describe(Fields& field) {
    Base::Describe(field);
    field("propagationRate", propagationRate);
}
