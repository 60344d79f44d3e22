/*
 * Moves a strip of light across one mesh at a time. ApplyGloryShine stores the mesh, the
 * completion and the shape of the strip, and Update moves it each frame until the time is up. The
 * stored mesh is also the sign of being busy, so ask CanShine before each start.
 */
#include "map/items/MapItemGloryShineController.h"

#include <cmath>
#include <numbers>

#include "kit/Type.h"
#include "kit/ValueType.h"
#include "runtime/scene/Time.h"

const Named<MapItemGloryShineController, Base> named("MapItemGloryShineController");

bool MapItemGloryShineController::CanShine(const Node& shining) const { return !mesh && shining.Find<Mesh>(); }

void MapItemGloryShineController::ApplyGloryShine(Node& shining, Completion onEffectEnd) {
    mesh = shining.Find<Mesh>().Get();
    onEnd = std::move(onEffectEnd);
    spentTime = 0;
    // 35 degrees give a slope of about 0.7. Near 90 the slope, and with it the strip's way,
    // becomes huge.
    shine = {.width = shineWidth,
             .smooth = shineSmooth,
             .slope = std::tan(shineDirection * std::numbers::pi_v<float> / 180)};
}

void MapItemGloryShineController::Update() {
    // If the mesh is lost midway, the waiting caller is still told. When idle, onEnd is empty.
    if (!mesh) return std::exchange(onEnd, {})();
    spentTime += Time::Delta();
    if (spentTime > shineDuration) {
        mesh->EndShine();
        // Cleared before the callback, which may thus start the next shine.
        mesh = nullptr;
        return std::exchange(onEnd, {})();
    }
    const Vector2 size = mesh->GetNode().Size();
    // A mesh of 2 by 2 with the default values gives 0.5 + 0.6 + 1 + 0.7 = 2.8, so the strip runs
    // from -2.8 to 2.8, from beyond one edge to beyond the other.
    const float farthest = shine.width + shine.smooth + size.y / 2 + std::abs(shine.slope) * size.x / 2;
    shine.position = Lerp(-farthest, farthest, shineAnimationCurve.At(spentTime / shineDuration));
    mesh->SetShine(shine);
}

void MapItemGloryShineController::Describe(Fields& field) {
    Base::Describe(field);
    field("shineAnimationCurve", shineAnimationCurve);
    field("shineDuration", shineDuration);
    field("shineWidth", shineWidth);
    field("shineSmooth", shineSmooth);
    field("shineDirection", shineDirection);
}
