#pragma once

#include "shell/framework/GameState.h"

// Takes the player to the neighbourhood challenge. Until he has unlocked it, this only says that it is closed.
void TryToEnterNeighborhoodChallenge();

// Says that the neighbourhood challenge is closed. Its whole content is in the template.
class Popup_NeighborhoodChallengeNotAvailable : public GameState {};
