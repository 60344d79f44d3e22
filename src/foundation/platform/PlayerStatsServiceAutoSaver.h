#pragma once

#include "runtime/scene/Script.h"

// Saves the play session whenever the player turns away from the game. It outlives the scenes.
class PlayerStatsServiceAutoSaver : public Script {
  protected:
    void OnCreated() override;
    void OnFocusChanged(bool focused) override;
    void OnPauseChanged(bool paused) override;
    void OnQuit() override;
};
