/*
 * Starts the flight of a view and lists the settings shared by such flights.
 */
#include "board/view/ports/FlyingPort.h"

#include "kit/ValueType.h"

void FlyingPort::Gather(Node& view, Vector3 target, Delegate<> onDetached, Delegate<> onGathered) {
    constexpr float detachDelay = 0.2f;
    ScaleTo(view, 0.5f, 0.3f);
    Movements::Gather(view, *effectTarget, target, movementInfo, std::move(onGathered));
    // Comes after 0.2 seconds, 0.1 before the shrinking ends.
    DelayCall(Seconds(detachDelay), onDetached);
}

void FlyingPort::Describe(Fields& field) {
    Base::Describe(field);
    field("effectTarget", effectTarget);
    field("movementInfo", movementInfo);
}
