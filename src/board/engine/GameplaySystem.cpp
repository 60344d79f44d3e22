#include "board/engine/GameplaySystem.h"

#include "board/engine/GameplayController.h"

GameplaySystem::GameplaySystem(GameplayController& gameplayController)
    : gameplayController(gameplayController),
      frameBlackBoard(gameplayController.FrameCenteredBlackBoard()),
      sessionBlackBoard(gameplayController.SessionCenteredBlackBoard()) {}
