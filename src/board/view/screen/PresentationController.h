#pragma once

#include "foundation/platform/Base.h"

class GameplayState;

// A part of the level's view that wants to know the screen. It is set up once, when the board and the HUD are.
class PresentationController : public Base {
  public:
    virtual void Setup(GameplayState& gameState) = 0;
};
