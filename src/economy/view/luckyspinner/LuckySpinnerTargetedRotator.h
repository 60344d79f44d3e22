#pragma once

#include "foundation/platform/Base.h"
#include "kit/Delegate.h"
#include "runtime/motion/Curve.h"
#include "runtime/sound/SoundSource.h"

// Turns the wheel until it is told where to stop. Slices are counted from the pointer, against the direction of
// rotation.
class LuckySpinnerTargetedRotator : public Base {
  public:
    void Setup(int newSliceCount);
    void StartRotationFreely();
    void StartSlowingDown(int target, Delegate<> newOnStopped);  // at a random place in the slice
    float GetCurrentRotatedDegree() const;                       // 0 to 360

    void Describe(Fields& field) override;

  protected:
    void Update() override;

  private:
    void Turn(float seconds);

    Ref<Node> container;
    float rotationSpeed = 360;  // degrees a second
    float rotationSmooth = 10;  // how fast the picture follows the angle
    float angleOffset = 0;
    float sliceMargin = 0.1f;           // the part of a slice where it does not stop, half of it at each edge
    int extraTurns = 3;                 // full ones, while it slows down
    float stopDelta = 0.01f;            // it has arrived when fewer degrees than this are left
    Curve speedMultiplierOverDistance;  // by the degrees that are left
    Ref<SoundSource> tickSound;         // at each slice, while it slows down

    int sliceCount = 1;
    double angle = 0;
    double targetAngle = 0;
    bool isRotating = false;
    bool isStopping = false;
    Delegate<> onStopped;
};
