#pragma once

#include "shell/framework/GameState.h"

// Shows who made the game. Its whole content is in the template.
class Popup_Credits : public GameState {};
