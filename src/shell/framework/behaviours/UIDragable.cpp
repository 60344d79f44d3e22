/*
 * Turns drag events into positions and reports them through OnStateChanged, without moving the
 * node itself. A drag begins by storing the offset to the finger, and each movement then computes,
 * snaps and bounds the position before the signal, so a listener reads finished values. The
 * dragged instance and the cancel request are static and shared by all instances.
 */
#include "shell/framework/behaviours/UIDragable.h"

#include <algorithm>
#include <cmath>

#include "kit/Type.h"
#include "kit/ValueType.h"

const Named<UIDragable, Base> named("Quorvix.UIDragable");

namespace {

// A step of 0 leaves that axis free and avoids the division. With step 5, 17 becomes 3.4 steps,
// rounds to 3 and gives 15.
float Snapped(float value, float step) { return step == 0 ? value : std::nearbyint(value / step) * step; }

}  // namespace

// Only a request: the drag ends at its next OnDrag. With nothing being dragged the flag stays
// false, so it cannot cancel a later drag.
void UIDragable::CancelDrag() { cancelDrag = bool(current); }

Vector2 UIDragable::PointOf(const PointerEvent& event) const { return event.PositionOn(*GetNode().Parent()); }

void UIDragable::OnBeginDrag(const PointerEvent& event) {
    follows = true;
    // Keeps the node from jumping to the finger: a node at 100 touched at 90 has offset 10, and a
    // finger at 120 then gives 130.
    offset = GetNode().AnchoredPosition().Flat() - PointOf(event);
    OnStateChanged.Raise(State::StartDrag);
}

void UIDragable::OnDrag(const PointerEvent& event) {
    if (!follows) return;
    // Comes before the freeze test, so a frozen drag can still be cancelled.
    if (cancelDrag) return End();
    if (isFreezed) return;
    current = *this;
    position = PointOf(event) + offset;
    if (snap.activated) position = {Snapped(position.x, snap.threshold.x), Snapped(position.y, snap.threshold.y)};
    // Bounds come after snapping and win over the grid, so the result may lie between two grid
    // steps. If min exceeds max the result is max, a case std::clamp does not allow.
    if (bound.activated)
        position = {std::min(std::max(position.x, bound.min.x), bound.max.x),
                    std::min(std::max(position.y, bound.min.y), bound.max.y)};
    delta = event.movement;
    OnStateChanged.Raise(State::Dragging);
}

void UIDragable::OnEndDrag(const PointerEvent& event) {
    // After a cancelled drag this is false, so EndDrag is not raised a second time.
    if (follows) End();
}

void UIDragable::End() {
    // The state is cleared before the signal, so listeners already see IsDragging as false.
    follows = false;
    current = nullptr;
    cancelDrag = false;
    OnStateChanged.Raise(State::EndDrag);
}

void UIDragable::Describe(Fields& field) {
    Base::Describe(field);
    field("snap", snap);
    field("bound", bound);
}

void UIDragable::Snap::Describe(Fields& field) {
    field("activated", activated);
    field("threshold", threshold);
}

void UIDragable::Bound::Describe(Fields& field) {
    field("activated", activated);
    field("min", min);
    field("max", max);
}
