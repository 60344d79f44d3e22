/*
 * Forwards a throw to Movements, with the view of the origin square as the starting place and the
 * placeholder node as the thing copied; the container and the flight settings are inherited.
 */
#include "board/view/ports/PlaceholderThrowingPort.h"

#include "board/view/ViewOf.h"
#include "kit/ValueType.h"

void PlaceholderThrowingPort::Throw(const CellStack& origin, Movements::Squares targets, Delegate<int> onTargetReached,
                                    Delegate<> onCompleted) {
    Movements::Throw(*tilePlaceHolderMolde, *effectTarget, ViewOf(origin).WorldPosition(), targets, movementInfo,
                     std::move(onTargetReached), std::move(onCompleted));
}

void PlaceholderThrowingPort::Describe(Fields& field) {
    FlyingPort::Describe(field);
    field("tilePlaceHolderMolde", tilePlaceHolderMolde);
}
