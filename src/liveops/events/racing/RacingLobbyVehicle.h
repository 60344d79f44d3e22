#pragma once

#include "foundation/platform/Base.h"
#include "runtime/motion/Rig.h"
#include "ui/TextAdapter.h"

namespace Racing {

// A boat, kart or rocket in the lobby, with the steps that it has made. A tap makes it jump.
class RacingLobbyVehicle : public Base {
  public:
    void Setup(std::string_view color, int steps);
    void DriveTo(float x, int gainedSteps, bool isAtGoal);
    void Jump();
    float SetOffTime() const { return setOffTime; }

    void Describe(Fields& field) override;

  private:
    void Idle(float fade);

    Ref<Rig> rig;
    Ref<TextAdapter> stepsText;
    std::string moveAnimation = "forward";
    std::string fastMoveAnimation = "forward";  // for many steps at once
    float animationSpeed = 0.75f;
    float setOffTime = 0.35f;  // while the clip gathers speed, in seconds
    float moveDuration = 1.15f;
};

}  // namespace Racing
