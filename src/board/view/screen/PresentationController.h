#pragma once

#include "foundation/platform/Base.h"

class GameplayState;

// A part of the level's view that needs the screen. It is set up once, after the board and the HUD.
class PresentationController : public Base {
  public:
    virtual void Setup(GameplayState& gameState) = 0;
};
