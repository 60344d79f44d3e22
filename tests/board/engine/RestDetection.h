#pragma once

#include "board/engine/BoardStabilityCalculator.h"
#include "board/engine/GameplayController.h"
#include "board/engine/Records.h"

// Tells the systems behind it whether the board rests.
struct RestDetection : GameplaySystem {
    using GameplaySystem::GameplaySystem;
    void Update(float dt) override {
        GetFrameData<StabilityData>().wasStableLastChecked =
            gameplayController.Shared<BoardStabilityCalculator>().CalculateIsStable();
    }
};
