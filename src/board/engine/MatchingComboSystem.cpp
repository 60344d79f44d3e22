/*
 * Adds up the matches of each frame and reports the new total to the presentation. A successful
 * swap or activation by the player starts the count again.
 */
#include "board/engine/MatchingComboSystem.h"

#include "board/engine/GameplayController.h"
#include "board/engine/Records.h"

MatchingComboSystem::MatchingComboSystem(GameplayController& gameplayController)
    : GameplaySystem(gameplayController),
      createdMatchesData(GetFrameData<CreatedMatchesData>()),
      successfulSwapsData(GetFrameData<SuccessfulSwapsData>()),
      successfulUserActivationData(GetFrameData<SuccessfulUserActivationData>()),
      presentationHandler(gameplayController.GetPresentationHandler<MatchingComboPresentationHandler>()) {
    SleepUnlessWritten(createdMatchesData, successfulSwapsData, successfulUserActivationData);
}

void MatchingComboSystem::Update(float dt) {
    // Resets before adding, so matches of the same frame count for the new move: after a combo of
    // 5, a swap with 2 matches reports 2.
    if (!successfulSwapsData.data.empty() || !successfulUserActivationData.targets.empty()) currentCombo = 0;
    if (createdMatchesData.data.empty()) return;
    currentCombo += static_cast<int>(createdMatchesData.data.size());
    presentationHandler->HandleCombo(currentCombo);
}
