#include "board/engine/GameplayInputCommand.h"

#include "board/engine/GameplayController.h"
#include "board/engine/QueryUtilities.h"
#include "board/engine/Records.h"

void SwapCommandInput::Execute(GameplayController& gameplayController) {
    if (!tileStack) return;
    gameplayController.FrameCenteredBlackBoard().GetComponent<RequestedSwapsData>()->data.push_back(
        {tileStack, direction});
}

void ActivteCommandInput::Execute(GameplayController& gameplayController) {
    if (!tileStack || tileStack->IsDepleted() || !QueryUtilities::IsFree(*tileStack)) return;
    gameplayController.FrameCenteredBlackBoard()
        .GetComponent<UserRequestedTileStackActivationData>()
        ->targets.push_back(tileStack);
}
