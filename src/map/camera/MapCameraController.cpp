#include "map/camera/MapCameraController.h"

#include <algorithm>
#include <cmath>

#include "foundation/base/KeyValueStore.h"
#include "kit/Type.h"
#include "kit/ValueType.h"
#include "runtime/scene/Runtime.h"
#include "runtime/scene/Time.h"
#include "runtime/scene/WindowLoop.h"

const Named<MapCameraController, Base> named("MapCameraController");

namespace {

constexpr float RigHeight = 50;
constexpr Vector2 FirstStartPosition{155, -35};

constexpr float SLIDE_THRESHOLD = 0.6f;  // units a second
constexpr float SLIDE_DECELERATION_FACTOR = 8;
constexpr float DragMemory = 0.03f;     // seconds; the speed of a drag is that of its last moments
constexpr float ZoomByPixel = -0.015f;  // on a screen that is 1080 pixels high; on others the same pinch zooms as much

constexpr float ItemFocusHaste = 3;  // units a second faster than for the story

Vector3 MovedTowards(Vector3 from, Vector3 to, float distance) {
    const float whole = (to - from).Length();
    return whole <= distance ? to : from + (to - from) * (distance / whole);
}

}  // namespace

std::string MapCameraController::GetStartPosString(int vectorIndex) {
    return "CameraStartPos" + std::to_string(vectorIndex);
}

Vector2 MapCameraController::CameraStartPosition() {
    return {KeyValues().GetFloat(GetStartPosString(0), FirstStartPosition.x),
            KeyValues().GetFloat(GetStartPosString(1), FirstStartPosition.y)};
}

void MapCameraController::SetCameraStartPosition(Vector2 value) {
    KeyValues().Together([value] {
        KeyValues().SetFloat(GetStartPosString(0), value.x);
        KeyValues().SetFloat(GetStartPosString(1), value.y);
    });
}

void MapCameraController::OnCreated() {
    moveTargetPosition.y = cameraParentTransform->WorldPosition().y;
    const Vector2 start = CameraStartPosition();
    cameraParentTransform->SetWorldPosition({start.x, RigHeight, start.y});
}

Vector3 MapCameraController::OffsetBetweenCameraAndParent() const {
    return cameraParentTransform->WorldPosition() - mapCamera->GetNode().WorldPosition();
}

void MapCameraController::Update() {
    RememberDrag();
    mapCamera->SetSize(std::clamp(mapCamera->Size(), cameraMinSize, cameraMaxSize));
    if (focusing) MoveTowardsTarget();
    ClampPosition();
}

void MapCameraController::MoveTowardsTarget() {
    cameraParentTransform->SetWorldPosition(
        MovedTowards(cameraParentTransform->WorldPosition(), moveTargetPosition, moveSpeed * Time::Delta()));
    const float zoomStep = zoomSpeed * Time::Delta(), zoomLeft = zoomTargetValue - mapCamera->Size();
    mapCamera->SetSize(mapCamera->Size() + std::clamp(zoomLeft, -zoomStep, zoomStep));
}

// The closer the camera is, the farther it may move, so that it can still show the edges of the map.
void MapCameraController::ClampPosition() {
    const float less = mapCamera->Size() * 3 - 30;  // 0 at a size of 10, for which the bounds are given
    const Vector2 min = cameraMinPos + Vector2{less, less}, max = cameraMaxPos - Vector2{less, less};
    // Not std::clamp: on a small map that is seen from afar, `low` may exceed `high`.
    const auto clamped = [](float value, float low, float high) { return value < low ? low : std::min(value, high); };
    const Vector3 place = cameraParentTransform->WorldPosition();
    cameraParentTransform->SetWorldPosition({clamped(place.x, min.x, max.x), place.y, clamped(place.z, min.y, max.y)});
}

void MapCameraController::MoveRig(Vector3 by) {
    cameraParentTransform->SetWorldPosition(cameraParentTransform->WorldPosition() + by);
}

void MapCameraController::Focus(Vector2 newTargetPosition, float newZoom, Delegate<> onFinish, Changing changing) {
    moveTargetPosition = {newTargetPosition.x, moveTargetPosition.y, newTargetPosition.y};
    zoomTargetValue = newZoom;
    if (changing == Changing::AtOnce) return Arrive(onFinish);
    focusing = true;
    const Vector3 way = moveTargetPosition - cameraParentTransform->WorldPosition();
    const float moveDistance = std::hypot(way.x, way.z);
    const float zoomDistance = std::abs(newZoom - mapCamera->Size());
    const float duration = std::max(zoomDistance / maxZoomSpeed, moveDistance / maxMoveSpeed);
    if (duration > 0) {
        moveSpeed = moveDistance / duration;
        zoomSpeed = zoomDistance / duration;
    }
    DelayCall(Seconds(duration), [this, onFinish] { Arrive(onFinish); });
}

void MapCameraController::Arrive(const Delegate<>& onFinish) {
    focusing = false;
    cameraParentTransform->SetWorldPosition(moveTargetPosition);
    mapCamera->SetSize(std::clamp(zoomTargetValue, cameraMinSize, cameraMaxSize));
    ClampPosition();  // this frame may still be drawn
    onFinish();
}

void MapCameraController::FocusOnMapItem(const Node& item, Delegate<> onFinish) {
    canUserControlCamera = false;
    const Vector3 way = mapCamera->Forward(), place = item.WorldPosition();
    const Vector3 above = place + way * ((RigHeight - place.y) / way.y) + OffsetBetweenCameraAndParent();
    const auto giveBack = [this, onFinish] {
        canUserControlCamera = true;
        onFinish();
    };
    Focus({above.x, above.z}, mapCamera->Size(), {*this, giveBack});
    moveSpeed = maxMoveSpeed + ItemFocusHaste;
}

void MapCameraController::OnSingleFingerDrag(Vector2 delta) {
    if (!canUserControlCamera) return;
    shouldSlide = true;
    isPinching = false;
    const Vector2 screen = Runtime::Get().ScreenSize();
    const Vector2 part{delta.x / screen.x, delta.y / screen.y};
    // At a size of 5, a finger that crosses the whole screen moves the rig by 14 units along x and along z.
    const Vector3 step = Vector3(part.x - part.y, 0, part.x + part.y) * (mapCamera->Size() / 5 * -14);
    MoveRig(step);
    movementInFrame += step;
}

// Frames may be long, and may report the finger twice or not at all, so the speed is averaged over a few of them.
void MapCameraController::RememberDrag() {
    const Vector3 moved = std::exchange(movementInFrame, {});
    // The length of a frame is capped, so in a late frame the finger would seem faster than it is.
    const bool isLate = Time::RealDelta() >= LongestFrame && recentTime > 0;
    if (isLate && moved.Length() * recentTime > recentMovement.Length() * Time::Delta()) return;
    const float kept = 1 / (1 + Time::Delta() / DragMemory);
    recentMovement = recentMovement * kept + moved;
    recentTime = recentTime * kept + Time::Delta();
}

void MapCameraController::OnSingleFingerDown(Vector2) {
    slide.Stop();  // now, as the finger may drag in this same frame
    shouldSlide = false;
    recentMovement = {};
    recentTime = 0;
}

void MapCameraController::OnSingleFingerUp(Vector2) {
    RememberDrag();
    if (!shouldSlide || isPinching || recentTime <= 0) return;
    slideSpeed = recentMovement / recentTime;
    slide = StartRoutine(MoveCameraToOffset());
}

Routine MapCameraController::MoveCameraToOffset() {
    while (canUserControlCamera && slideSpeed.Length() > SLIDE_THRESHOLD) {
        MoveRig(slideSpeed * Time::Delta());
        ClampPosition();  // this frame is drawn before the next Update
        slideSpeed = slideSpeed * (1 - std::clamp(Time::Delta() * SLIDE_DECELERATION_FACTOR, 0.f, 1.f));
        co_await Frames(1);
    }
}

void MapCameraController::OnPinchZoom(float gapDelta) {
    if (!canUserControlCamera) return;
    isPinching = true;
    const float pixels = gapDelta / Runtime::Get().ScreenSize().y * 1080;
    mapCamera->SetSize(mapCamera->Size() + pixels * ZoomByPixel);
}

void MapCameraController::Describe(Fields& field) {
    Base::Describe(field);
    field("mapCamera", mapCamera);
    field("cameraParentTransform", cameraParentTransform);
    field("cameraMinSize", cameraMinSize);
    field("cameraMaxSize", cameraMaxSize);
    field("cameraMinPos", cameraMinPos);
    field("cameraMaxPos", cameraMaxPos);
}
