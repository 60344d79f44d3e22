#include "foundation/platform/UIMover.h"

#include "kit/Type.h"
#include "kit/ValueType.h"

const Named<UIMover, Base> named("UIMover");

void UIMover::SetDestination(Vector3 anchoredPosition) {
    if (totalTime <= 0) return Setup(anchoredPosition);
    move.Stop();
    move = MoveTo(GetNode(), anchoredPosition, totalTime, Space::Anchored).SetEase(movement);
}

void UIMover::Setup(Vector3 anchoredPosition) {
    move.Stop();
    GetNode().SetAnchoredPosition(anchoredPosition);
}

void UIMover::Describe(Fields& field) {
    Base::Describe(field);
    field("totalTime", totalTime);
    field("movement", movement);
}
