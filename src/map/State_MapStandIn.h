#pragma once

#include "shell/framework/GameManager.h"

// A plain meadow between levels, until there is a map to walk on.
class State_MapStandIn : public GameState {
  protected:
    void Start() override {
        DelayCall(Frames(1), [] { GameManager::Instance()->SetLanguageChanging(false); });
    }
};
