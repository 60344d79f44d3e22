/*
 * Animates the three power-ups and reports back at the moments when the board may change. The
 * hammer waits for its clip to call Hit, the broom sweeps one line after the other in a routine,
 * and the hand slides two tile stacks past each other and waits for both. The broom and the hand
 * destroy their own nodes at the end, so a copy of them serves for one play.
 */
#include "board/view/hud/PowerUpEffects.h"

#include "board/model/CellStack.h"
#include "board/model/TileStack.h"
#include "board/view/BoardDimensions.h"
#include "board/view/ViewOf.h"
#include "board/view/ports/Movements.h"
#include "kit/Type.h"
#include "kit/ValueType.h"
#include "runtime/motion/Tween.h"

const Named<HammerPowerUpEffect, Base> namedHammerPowerUpEffect("Zoror3.Presentation.Gameplay.HammerPowerUpEffect");
const Named<BroomPowerUpEffect, Base> namedBroomPowerUpEffect("Zoror3.Presentation.Gameplay.BroomPowerUpEffect");
const Named<HandPowerUpEffect, Base> namedHandPowerUpEffect("Zoror3.Presentation.Gameplay.HandPowerUpEffect");

namespace {

constexpr float AppearingDuration = 0.1f;  // seconds; disappearing takes as long

// Starts from zero each time, as the broom appears twice: once for each line.
void Appear(Node& effect) {
    effect.SetScale(0);
    ScaleTo(effect, 1, AppearingDuration);
}

}  // namespace

void HammerPowerUpEffect::Play(Delegate<> onCompleted) {
    onComeplted = std::move(onCompleted);
    effectAnimation->Play("hit");
}

// Called from the clip at the moment of the blow. The field is emptied before the callback runs,
// so a Play begun inside it would keep its own callback.
void HammerPowerUpEffect::Hit() { std::exchange(onComeplted, {})(); }

void HammerPowerUpEffect::Describe(Fields& field) {
    Base::Describe(field);
    field("effectAnimation", effectAnimation);
    field.Call("Hit", &HammerPowerUpEffect::Hit);
    field.Call("Destory", &HammerPowerUpEffect::Destory);
}

void BroomPowerUpEffect::Play(Squares horizontals, Squares verticals, Delegate<CellStack&> onPassedCellStack,
                              Delegate<> onFinished) {
    StartRoutine(
        Sweep(std::move(horizontals), std::move(verticals), std::move(onPassedCellStack), std::move(onFinished)));
}

// Takes its arguments by value, because the routine needs them long after Play has returned.
Routine BroomPowerUpEffect::Sweep(Squares horizontals, Squares verticals, Delegate<CellStack&> onPassedCellStack,
                                  Delegate<> onFinished) {
    onStartedHorizeontalMovement();
    // The broom starts one cell before the first square, so that it moves onto the line instead of
    // standing on it already. The vertical line does the same along y.
    co_await SweepLine(std::move(horizontals), {-BoardDimensions::CellSize, 0, 0}, onPassedCellStack);
    // Waits until the broom has shrunk away, as SweepLine then moves it to the start of the other
    // line in one jump.
    co_await ScaleTo(GetNode(), 0, AppearingDuration).Ended();
    onStartedVerticalMovement();
    co_await SweepLine(std::move(verticals), {0, BoardDimensions::CellSize, 0}, onPassedCellStack);
    // Reported as soon as the last square is swept, so the game need not wait for the broom to
    // vanish.
    onFinished();
    onFinishedEffect();
    ScaleTo(GetNode(), 0, AppearingDuration);
    dust->Stop();
    GetNode().Destroy(1);  // when the dust has settled
}

Routine BroomPowerUpEffect::SweepLine(Squares line, Vector3 start, Delegate<CellStack&> onPassedCellStack) {
    // The line must hold at least one square, since the first one fixes where the broom starts.
    GetNode().SetWorldPosition(ViewOf(*line.front()).WorldPosition() + start);
    Appear(GetNode());
    co_await Seconds(movementDelay);
    co_await Movements::Sweep(GetNode(), line, UnitsPerSecond(movementSpeed), onPassedCellStack).Ended();
}

void BroomPowerUpEffect::Describe(Fields& field) {
    Base::Describe(field);
    field("movementSpeed", movementSpeed);
    field("movementDelay", movementDelay);
    field("onStartedHorizeontalMovement", onStartedHorizeontalMovement);
    field("onStartedVerticalMovement", onStartedVerticalMovement);
    field("onFinishedEffect", onFinishedEffect);
    field("dust", dust);
}

void HandPowerUpEffect::Play(CellStack& origin, CellStack& destination, Delegate<> onCompleted) {
    const UnitsPerSecond speed(swapSpeed);
    // Keeps its own copy of the callback, because it runs after Play has returned. The caller is
    // told first, and the hand shrinks away afterwards.
    const auto end = [this, onCompleted] {
        onCompleted();
        ScaleTo(GetNode(), 0, AppearingDuration);
        GetNode().Destroy(AppearingDuration);
    };
    // Counts the two slides below, so the swap is reported when the later one arrives. The hand's
    // own movement is not counted.
    const Delegate<> arrived = Movements::AfterAll(2, {*this, end});
    GetNode().SetWorldPosition(ViewOf(origin).WorldPosition());
    Appear(GetNode());
    // The hand takes the same way as the origin's tile stack and at the same speed, so it seems to
    // carry it.
    MoveTo(GetNode(), ViewOf(destination).WorldPosition(), speed, Space::World).SetEase(Ease::InOutSine);
    Movements::Slide(*origin.CurrentTileStack(), destination, speed, arrived);
    Movements::Slide(*destination.CurrentTileStack(), origin, speed, arrived);
}

void HandPowerUpEffect::Describe(Fields& field) {
    Base::Describe(field);
    field("swapSpeed", swapSpeed);
}
