#pragma once

#include "foundation/base/ServiceLocator.h"

// Remembers how much the player enjoys the game, so that only happy ones are asked to rate it.
class JoySystem : public virtual Service {
  public:
    // After each level: a win, or a loss or a level that was left.
    void SetPlayerJoy(bool enjoying);
};
