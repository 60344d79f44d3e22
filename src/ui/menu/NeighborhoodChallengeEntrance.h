#pragma once

// Leads the player to the competition of the neighbours. Until he has reached it, it says that it is closed.
void TryToEnterNeighborhoodChallenge();
