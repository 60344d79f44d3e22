/*
 * Turns a wheel by advancing an angle that keeps growing past 360, while the visible container
 * follows it smoothly. It turns at full speed until StartSlowingDown fixes a target angle, then at
 * a speed taken from a curve over the distance left. On arrival it stops and calls back once.
 * Setup has to come before StartRotationFreely, as it resets the motion.
 */
#include "economy/view/luckyspinner/LuckySpinnerTargetedRotator.h"

#include <algorithm>
#include <cmath>

#include "kit/Random.h"
#include "kit/ValueType.h"
#include "runtime/scene/Time.h"

const Named<LuckySpinnerTargetedRotator, Base> named("LuckySpinnerTargetedRotator");

namespace {

constexpr double FullTurn = 360;

}  // namespace

void LuckySpinnerTargetedRotator::Setup(int newSliceCount) {
    // At least one slice, as the slice's width is found by dividing by this count.
    sliceCount = std::max(newSliceCount, 1);
    angle = 0;
    isRotating = isStopping = false;
}

void LuckySpinnerTargetedRotator::StartRotationFreely() {
    isRotating = true;
    isStopping = false;
}

void LuckySpinnerTargetedRotator::StartSlowingDown(int target, Delegate<> newOnStopped) {
    onStopped = std::move(newOnStopped);
    const double slice = FullTurn / sliceCount;
    const double margin = slice * sliceMargin * 0.5;
    const double offset = margin + Random::Shared().Unit() * (slice - 2 * margin);
    // With 8 slices, a margin of 0.1 and 3 extra turns, a slice is 45 degrees and the offset lies
    // between 2.25 and 42.75. For target 2 at angle 500, the angle is rounded up to 2 turns, so
    // the goal is 5 * 360 + 90 + offset, from 1892.25 to 1932.75.
    targetAngle = offset + slice * target + (extraTurns + std::ceil(angle / FullTurn)) * FullTurn;
    isStopping = true;
}

float LuckySpinnerTargetedRotator::GetCurrentRotatedDegree() const {
    return static_cast<float>(std::fmod(angle, FullTurn));
}

void LuckySpinnerTargetedRotator::Update() {
    const float seconds = Time::Delta();
    if (isRotating) Turn(seconds);
    // The remainder is the shorter way round: from 350 to 10 it is 20, not -340.
    const double left = std::remainder(angle + angleOffset - container->Angle(), FullTurn);
    // The limit of 1 keeps a long frame from carrying the container past the angle.
    container->SetAngle(container->Angle() + static_cast<float>(left) * std::min(rotationSmooth * seconds, 1.0f));
}

void LuckySpinnerTargetedRotator::Turn(float seconds) {
    if (!isStopping) {
        angle += rotationSpeed * seconds;
        return;
    }
    const double left = targetAngle - angle;
    constexpr float SlowestTurning = 0.01f;  // it must arrive, whatever the curve says
    const float multiplier = std::max(speedMultiplierOverDistance.At(static_cast<float>(left)), SlowestTurning);
    const double step = rotationSpeed * multiplier * seconds;
    // The angle is not wrapped here, so the number also rises when a full turn is completed.
    const auto slice = [this] { return std::floor(angle / FullTurn * sliceCount); };
    const double sliceBefore = slice();
    angle = step < left ? angle + step : targetAngle;
    if (slice() > sliceBefore) tickSound->Play();
    if (targetAngle - angle >= stopDelta) return;
    // Cleared before the call, so that the callback may start a new rotation.
    isRotating = isStopping = false;
    onStopped();
}

void LuckySpinnerTargetedRotator::Describe(Fields& field) {
    Base::Describe(field);
    field("container", container);
    field("rotationSpeed", rotationSpeed);
    field("rotationSmooth", rotationSmooth);
    field("angleOffset", angleOffset);
    field("sliceMargin", sliceMargin);
    field("extraTurns", extraTurns);
    field("stopDelta", stopDelta);
    field("speedMultiplierOverDistance", speedMultiplierOverDistance);
    field("tickSound", tickSound);
}
