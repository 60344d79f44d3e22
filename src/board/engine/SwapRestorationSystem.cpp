/*
 * Judges each executed swap, then either records it as successful or takes it back, and sends one
 * event for it. The judgement relies on createdMatchesData, so the matches of a swap must be
 * listed there by the time Update runs. Taking back works like the swap itself: lock both squares,
 * let the view show the movement, then exchange the stacks and unlock in the callback.
 */
#include "board/engine/SwapRestorationSystem.h"

#include "board/engine/ActionUtilites.h"
#include "board/engine/Events.h"
#include "board/engine/GameplayController.h"
#include "board/engine/Keys.h"
#include "board/engine/QueryUtilities.h"
#include "board/engine/Records.h"
#include "board/engine/SwappingPresentationHandler.h"
#include "board/model/kinds/Explosives.h"
#include "board/model/kinds/Rainbow.h"

SwapRestorationSystem::SwapRestorationSystem(GameplayController& gameplayController)
    : GameplaySystem(gameplayController),
      eventManager(Events()),
      executedSwapsData(GetFrameData<ExecutedSwapsData>()),
      createdMatchesData(GetFrameData<CreatedMatchesData>()),
      successfulSwapsData(GetFrameData<SuccessfulSwapsData>()),
      presentationHandler(gameplayController.GetPresentationHandler<SwappingPresentationHandler>()) {
    SleepUnlessWritten(executedSwapsData);
}

void SwapRestorationSystem::Update(float dt) {
    for (const SwapExecutionData& swap : executedSwapsData.data) {
        if (HasAchievedSomething(*swap.originTarget, *swap.destinationTarget)) {
            successfulSwapsData.data.push_back(swap);
            eventManager.Propagate(SwapSuccessfulEvent(), this);
        } else {
            Restore(*swap.originTarget, *swap.destinationTarget);
            // Sent as soon as the way back has been handed to the view, without waiting for
            // Restore's callback.
            eventManager.Propagate(SwapFailedEvent(), this);
        }
    }
}

bool SwapRestorationSystem::HasAchievedSomething(const CellStack& origin, const CellStack& destination) const {
    using namespace QueryUtilities;
    // The tiles have already changed places, so both squares are examined. An explosive on either
    // one is enough by itself, while a rainbow counts only if the tile it was swapped with matches
    // with it.
    return IsMatched(origin) || IsMatched(destination) || HasTileOnTop<ExplosiveTile>(origin) ||
           HasTileOnTop<ExplosiveTile>(destination) ||
           (HasTileOnTop<Rainbow>(origin) && DoesMatchWithRainbow(destination)) ||
           (HasTileOnTop<Rainbow>(destination) && DoesMatchWithRainbow(origin));
}

bool SwapRestorationSystem::IsMatched(const CellStack& cellStack) const {
    // After a swap with an empty square, one of the two has no stack to look up and so counts as
    // unmatched.
    if (cellStack.HasTileStack())
        for (const Match& match : createdMatchesData.data)
            if (match.tileStacks.contains(cellStack.CurrentTileStack())) return true;
    return false;
}

void SwapRestorationSystem::Restore(CellStack& origin, CellStack& destination) {
    ActionUtilites::FullyLock<SwapRestorationKeyType>(origin);
    ActionUtilites::FullyLock<SwapRestorationKeyType>(destination);
    presentationHandler->HandleSwap(origin, destination, Delegate<>(*this, [&origin, &destination] {
                                        // Exchanging the same two squares again undoes the first
                                        // exchange. Nothing is added to executedSwapsData, so this
                                        // movement is not judged as a swap of its own.
                                        ActionUtilites::SwapTileStacksOf(origin, destination);
                                        ActionUtilites::FullyUnlock(origin);
                                        ActionUtilites::FullyUnlock(destination);
                                    }));
}
