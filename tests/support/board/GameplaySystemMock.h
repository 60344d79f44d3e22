/*
 * Records the lifecycle calls that reach a system and lets a test run its own code inside Start
 * and OnActivated.
 */
#pragma once

#include "board/engine/GameplaySystemsExecuter.h"
#include "kit/Delegate.h"

// A system that does nothing but record how it was called.
struct GameplaySystemMock : IGameplaySystem {
    void Start() override {
        isStarted = true;
        onStartAction();
    }
    void OnActivated() override {
        isActivated = true;
        onActivationAction();
    }
    // Clears the flag again, whereas isStarted and isUpdated stay true once set.
    void OnDeactivated() override { isActivated = false; }
    void Update(float dt) override { isUpdated = true; }

    bool isStarted = false;
    bool isActivated = false;
    bool isUpdated = false;
    Delegate<> onStartAction;
    Delegate<> onActivationAction;
};
