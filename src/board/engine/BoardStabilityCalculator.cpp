/*
 * Builds the calculator from a gameplay controller by passing its game board on to the other
 * constructor.
 */
#include "board/engine/BoardStabilityCalculator.h"

#include "board/engine/GameplayController.h"

BoardStabilityCalculator::BoardStabilityCalculator(GameplayController& gameplayController)
    : BoardStabilityCalculator(gameplayController.GetGameBoard()) {}
