/*
 * Plays a vehicle's animations and moves its node along the lane. Setup puts it in idle, DriveTo
 * combines a drive animation with a separate movement, and the end of the animation leads to a win
 * or back to idle.
 */
#include "liveops/events/racing/RacingLobbyVehicle.h"

#include "kit/ValueType.h"
#include "runtime/motion/Tween.h"

namespace Racing {

namespace {
constexpr int ManySteps = 4;
}

const Named<RacingLobbyVehicle, Base> namedVehicle("RacingLobbyVehicle");

void RacingLobbyVehicle::Setup(std::string_view color, int steps) {
    rig->SetSkin(color);
    stepsText->SetText(std::to_string(steps));
    Idle(0);
}

void RacingLobbyVehicle::Idle(float fade) { rig->Play("idle", {.loop = true, .fade = fade}); }

void RacingLobbyVehicle::DriveTo(float x, int gainedSteps, bool isAtGoal) {
    const auto arrive = [this, isAtGoal] {
        if (!isAtGoal) return Idle(0.2f);
        rig->Play("win", {.fade = 0.2f});
        // The win plays once, and the queued loop then takes over so that the rig doesn't stop on
        // its last frame.
        rig->Queue("idle", 0, {.loop = true, .fade = 0.2f});
    };
    // Three steps gained use the ordinary animation, four or more the fast one.
    rig->Play(gainedSteps < ManySteps ? moveAnimation : fastMoveAnimation, {.fade = 0.1f, .speed = animationSpeed},
              {*this, arrive});
    // The duration is the same for any distance, so vehicles that set off together also arrive
    // together.
    MoveTo(GetNode(), {x, GetNode().Position().y}, moveDuration).SetDelay(setOffTime).SetEase(Ease::InOutQuad);
}

void RacingLobbyVehicle::Jump() {
    Node& jumper = rig->GetNode();
    // Ignored during a drive or another jump, so the rig lands where it started.
    if (!IsMoving(GetNode()) && !IsMoving(jumper)) JumpTo(jumper, jumper.Position(), 10, 0.4f);
}

void RacingLobbyVehicle::Describe(Fields& field) {
    Base::Describe(field);
    field("rig", rig);
    field("stepsText", stepsText);
    field("moveAnimation", moveAnimation);
    field("fastMoveAnimation", fastMoveAnimation);
    field("animationSpeed", animationSpeed);
    field("setOffTime", setOffTime);
    field("moveDuration", moveDuration);
    field.Call("Jump", &RacingLobbyVehicle::Jump);
}

}  // namespace Racing
