#pragma once

#include "shell/framework/GameState.h"

// Lies invisibly over everything and takes all touches, until the code that opened it closes it.
class Popup_TouchDisabler : public GameState {
  public:
    void Back() override {}
};
