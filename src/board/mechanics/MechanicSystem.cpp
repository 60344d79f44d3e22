/*
 * Gives the mechanics direct references to the board and to the records they share, so that what
 * one system writes is seen by those that run after it.
 */
#include "board/mechanics/MechanicSystem.h"

// The members are bound before a derived constructor continues, so derived classes can use
// gameBoard in their own initialisers. DeactivateIfDone can't be called here, since HasWork is
// still pure virtual at this point.
MechanicSystem::MechanicSystem(GameplayController& gameplayController)
    : GameplaySystem(gameplayController),
      gameBoard(gameplayController.GetGameBoard()),
      appliedHitsData(GetFrameData<AppliedHitsData>()),
      destructionData(GetFrameData<DestructionData>()),
      destroyedObjectsData(GetFrameData<DestroyedObjectsData>()),
      userMovementData(GetFrameData<UserMovementData>()),
      stabilityData(GetFrameData<StabilityData>()),
      inputControlData(GetSessionData<InputControlData>()) {}
