#pragma once

// Takes the player to the neighbourhood challenge. Until he has unlocked it, this only says that it is closed.
void TryToEnterNeighborhoodChallenge();
