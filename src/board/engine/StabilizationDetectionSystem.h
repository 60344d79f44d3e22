#pragma once

#include "board/engine/BoardStabilityCalculator.h"
#include "board/engine/GameplayController.h"
#include "board/engine/Records.h"

// Says at the start of each frame whether the board has come to rest.
class StabilizationDetectionSystem : public GameplaySystem {
  public:
    explicit StabilizationDetectionSystem(GameplayController& controller)
        : GameplaySystem(controller),
          boardStabilityCalculator(controller.Shared<BoardStabilityCalculator>()),
          stabilityData(GetFrameData<StabilityData>()) {}

    void Update(float dt) override {
        stabilityData.wasStableLastChecked = boardStabilityCalculator.CalculateIsStable();
    }

  private:
    BoardStabilityCalculator& boardStabilityCalculator;
    StabilityData& stabilityData;
};
