#include "runtime/scene/Camera.h"

#include "kit/Type.h"
#include "kit/ValueType.h"
#include "runtime/scene/Runtime.h"
#include "runtime/scene/RuntimeParts.h"

const Named<Camera, Script> named("Runtime.Camera");

void Camera::SetSize(float value) {
    if (value == size) return;
    size = value;
    Runtime::RequestDrawing();
}

float Camera::Aspect() const {
    const Vector2 screen = Runtime::Get().ScreenSize();
    return screen.x / screen.y;
}

Rect Camera::Visible() const { return Rect::Around(GetNode().WorldPosition().Flat(), {2 * size * Aspect(), 2 * size}); }

Matrix Camera::View() const {
    const Matrix turn = Matrix::Placing({}, GetNode().WorldRotation(), {1, 1, 1});
    const Vector2 half{size * Aspect(), size};
    return Matrix::Orthographic(Rect::Around({}, half * 2)) * turn.Inverse() *
           Matrix::Translation(-GetNode().WorldPosition());
}

Vector3 Camera::ViewToWorld(Vector2 point) const {
    const Matrix turn = Matrix::Placing({}, GetNode().WorldRotation(), {1, 1, 1});
    const Vector2 fromMiddle = (point * 2 - Vector2{1, 1}) * Vector2{size * Aspect(), size};
    return GetNode().WorldPosition() + turn.Direction(fromMiddle);
}

Vector3 Camera::Forward() const { return Matrix::Placing({}, GetNode().WorldRotation(), {1, 1, 1}).z; }

Vector3 Camera::GroundAt(Vector2 point) const {
    const Vector3 from = ScreenToWorld(point), forward = Forward();
    return forward.y == 0 ? from : from - forward * (from.y / forward.y);
}

Vector2 Camera::WorldToView(Vector3 place) const { return ((View() * place).Flat() + Vector2{1, 1}) / 2; }

Vector2 Camera::ScreenToView(Vector2 point) {
    const Vector2 screen = Runtime::Get().ScreenSize();
    return {point.x / screen.x, point.y / screen.y};
}

Vector2 Camera::ViewToScreen(Vector2 point) { return point * Runtime::Get().ScreenSize(); }

Ptr<Camera> Camera::Main() {
    Ptr<Camera> first;
    for (Camera* camera : Runtime::Get().Parts().drawing.Cameras())
        if (camera->IsLiving() && (!first || camera->Depth() < first->Depth())) first = camera;
    return first;
}

void Camera::OnEnabled() { Runtime::Get().Parts().drawing.Add(*this); }
void Camera::OnDisabled() { Runtime::Get().Parts().drawing.Remove(*this); }

void Camera::Describe(Fields& field) {
    Script::Describe(field);
    field("size", size);
    field("depth", depth);
    field("layers", layers);
}
