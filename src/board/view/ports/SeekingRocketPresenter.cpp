/*
 * Flies the presenter's own node along one curve to a target, then destroys the node and reports.
 */
#include "board/view/ports/SeekingRocketPresenter.h"

#include "foundation/platform/GlideUtilities.h"
#include "kit/Type.h"
#include "kit/ValueType.h"

const Named<SeekingRocketPresenter, Base> named("Zoror3.Presentation.Gameplay.SeekingRocketPresenter");

void SeekingRocketPresenter::Move(Vector3 targetPosition, UnitsPerSecond movementSpeed, Delegate<> onReached) {
    Node& rocket = GetNode();
    rocket.SetActive(true);
    const Vector3 heading = GlideUtilities::ZDirection(rocket.WorldRotation().z);
    // The middle point is lifted by `initialForce`, so the last stretch comes down: with 2 and a
    // target at (5, 5, 0) it lies at (5, 7, 0).
    const BezierStep way{rocket.WorldPosition() + heading * initialForce, targetPosition + Vector3(0, initialForce, 0),
                         targetPosition};
    const auto flight = std::make_shared<Living>();
    MoveAlong(rocket, {&way, 1}, movementSpeed)
        .SetNose()
        .SetEase(Ease::InSine)
        .OnComplete({*flight, [flight, rocket = Ref(rocket), onReached] {
                         if (rocket) rocket->Destroy();
                         onReached();
                     }});
}

void SeekingRocketPresenter::Describe(Fields& field) {
    Base::Describe(field);
    field("initialForce", initialForce);
}
