/*
 * Works out where nodes lie, from their own place, turn, scale and anchors up to the world. World
 * matrices are cached: a change marks the node and all below it as old, and World rebuilds them
 * when asked. Sizes run the other way, from parent to child, through FollowParent and
 * MarkSizeChanged calling each other. World turns are put together separately, because scales in
 * the matrix would distort the angles.
 */
#include <cmath>
#include <numbers>

#include "runtime/scene/Node.h"
#include "runtime/scene/Runtime.h"
#include "runtime/scene/RuntimeParts.h"

namespace {

// The rotations of all nodes from the root down to this one put together, without places and scales.
Matrix WorldTurn(const Node* node) {
    Matrix turn;
    for (; node; node = node->Parent().Get())
        if (node->Rotation() != Vector3()) turn = Matrix::Placing({}, node->Rotation(), {1, 1, 1}) * turn;
    return turn;
}

// The angles from which Matrix::Placing makes this turn.
Vector3 AnglesOf(const Matrix& turn) {
    const auto degrees = [](float radians) { return radians * 180 / std::numbers::pi_v<float>; };
    const float sineX = std::clamp(-turn.z.y, -1.f, 1.f);
    // The whole turn is told as one about z here. Angles come out between -180 and 180, so a node
    // turned by 350 about z reads -10 in the world.
    if (std::abs(sineX) > 0.99999f)  // it looks straight up or down, where turns about y and z are the same
        return {degrees(std::asin(sineX)), 0, degrees(std::atan2(-turn.y.x, turn.x.x))};
    return {degrees(std::asin(sineX)), degrees(std::atan2(turn.z.x, turn.z.z)),
            degrees(std::atan2(turn.x.y, turn.y.y))};
}

}  // namespace

void Node::MarkMoved() {
    if (activeInTree) Runtime::RequestDrawing();  // clips also move hidden nodes, which need no drawing
    // If this node is old, all below it are old already. World keeps this rule by bringing the
    // parent up to date before a child.
    if (worldIsOld) return;
    worldIsOld = true;
    for (const auto& child : children) child->MarkMoved();
}

const Matrix& Node::World() const {
    if (worldIsOld) {
        world = Matrix::Placing(position, rotation, scale);
        if (parent) world = parent->World() * world;
        worldIsOld = false;
    }
    return world;
}

void Node::SetPosition(Vector3 value) {
    if (value == position) return;
    position = value;
    MarkMoved();
}

void Node::SetRotation(Vector3 degrees) {
    if (degrees == rotation) return;
    rotation = degrees;
    MarkMoved();
}

void Node::SetScale(Vector3 value) {
    if (value == scale) return;
    scale = value;
    MarkMoved();
}

void Node::SetWorldPosition(Vector3 value) { SetPosition(parent ? parent->World().Inverse() * value : value); }

Vector3 Node::WorldRotation() const { return AnglesOf(WorldTurn(this)); }

void Node::SetWorldRotation(Vector3 degrees) {
    const Matrix turn = Matrix::Placing({}, degrees, {1, 1, 1});
    // Takes the parent's turn out of the wanted one: below a parent turned by 30 about z, a world
    // angle of 90 is stored as 60.
    SetRotation(parent ? AnglesOf(WorldTurn(parent).Inverse() * turn) : degrees);
}

Vector3 Node::WorldScale() const {
    Vector3 product = scale;
    for (const Node* node = parent; node; node = node->parent) product = product * node->scale;
    return product;
}

void Node::FollowParent() {
    if (!parent) return;
    // The point between the anchors that matches the pivot. In a parent 200 wide with its pivot at
    // 0.5, anchors at 1 give (1 - 0.5) * 200 = 100.
    const Vector2 within = anchorMin + (anchorMax - anchorMin) * pivot;
    const Vector2 newPoint = (within - parent->pivot) * parent->size;
    if (newPoint != anchorPoint) {
        // Moves by the change of the anchor point, so the anchored position stays the same; the
        // old point is needed until this is done.
        SetPosition(position + Vector3(newPoint - anchorPoint));
        anchorPoint = newPoint;
    }
    // Anchors from 0 to 1 in a width of 200 with a delta of -20 give 180. If both anchors are
    // equal, the parent's size drops out.
    const Vector2 newSize = (anchorMax - anchorMin) * parent->size + sizeDelta;
    if (newSize == size) return;
    size = newSize;
    MarkSizeChanged();
}

void Node::MarkSizeChanged() {
    Runtime::RequestDrawing();
    // Stays set while the node is inactive, and SetActiveInTree then hands the notice on.
    sizeNoticeDue = true;
    if (activeInTree) Runtime::Get().Parts().layouts.AddResized(*this);
    MarkLayout();
    // The walk goes on below a child only if that child's own size changes.
    for (const auto& child : children) child->FollowParent();
}

void Node::SetAnchors(Vector2 min, Vector2 max) {
    anchorMin = min;
    anchorMax = max;
    FollowParent();
}

void Node::SetPivot(Vector2 value) {
    if (value == pivot) return;
    pivot = value;
    FollowParent();
    Runtime::RequestDrawing();
    // Children measure their place from this node's pivot. FollowParent above reaches them only
    // when the size changes, so they are told here.
    for (const auto& child : children) child->FollowParent();
}

void Node::SetAnchoredPosition(Vector3 value) { SetPosition(value + Vector3(anchorPoint)); }

void Node::SetSizeDelta(Vector2 value) {
    if (value == sizeDelta) return;
    sizeDelta = value;
    if (parent) return FollowParent();
    // Without a parent there is no space between anchors, so the delta is the size itself.
    size = value;
    MarkSizeChanged();
}

// Adds the missing size to the delta: with delta -20 and size 180, a wanted 150 gives -50, and 200
// - 50 is 150.
void Node::SetSize(Vector2 value) { SetSizeDelta(sizeDelta + value - size); }

void Node::Stretch() {
    // Cleared before SetAnchors, so that one FollowParent applies both. The anchored position
    // comes last, because it needs the new anchor point.
    sizeDelta = {};
    SetAnchors({0, 0}, {1, 1});
    SetAnchoredPosition({});
}
