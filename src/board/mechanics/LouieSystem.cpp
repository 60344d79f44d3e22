/*
 * Hands each hit Louie that is ready to be destroyed over to destructionData, once, and switches
 * the system off when no Louie is left on the board.
 */
#include "board/mechanics/LouieSystem.h"

LouieSystem::LouieSystem(GameplayController& gameplayController) : MechanicSystem(gameplayController) {
    SleepUnlessWritten(appliedHitsData);
}

void LouieSystem::Update(float dt) {
    ForEachHitTile<Louie>(appliedHitsData, [this](Louie& louie) {
        // A Louie that is marked as destroyed may be hit again before it has left the board. The
        // second test keeps it from being handed over twice.
        if (!louie.ShouldGetReadyForDestroy() || louie.IsDestroyed()) return;
        louie.MarkAsDestroyed();
        UnlockAndDestroy(louie, destructionData);
    });
    DeactivateIfDone();
}
