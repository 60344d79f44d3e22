/*
 * Start collects the board's beach balls, and Update looks for those that are ready to burst. Such
 * a ball is locked and handed to the presentation, which calls Burst when it has finished. Burst
 * destroys the ball and writes the delayed hits and explosions into the shared frame data for
 * other systems.
 */
#include "board/engine/BeachBallActivationSystem.h"

#include "board/engine/ActionUtilites.h"
#include "board/engine/GameplayController.h"
#include "board/engine/Keys.h"
#include "board/engine/QueryUtilities.h"
#include "board/engine/TileRemoval.h"
#include "board/model/kinds/ColorCollectors.h"
#include "board/model/kinds/Explosives.h"

BeachBallActivationSystem::BeachBallActivationSystem(GameplayController& gameplayController)
    : GameplaySystem(gameplayController),
      destructionData(GetFrameData<DestructionData>()),
      beachBallActivationData(GetFrameData<BeachBallActivationData>()),
      internalExplosionActivationData(GetFrameData<InternalExplosionActivationData>()),
      presentationHandler(gameplayController.GetPresentationHandler<BeachBallActivationPresentationHandler>()) {}

void BeachBallActivationSystem::Start() {
    for (Ptr<BeachBallMainTile> beachBall : QueryUtilities::ExtractTiles<BeachBallMainTile>(
             gameplayController.GetGameBoard().leftToRightTopDownCellStackArray)) {
        beachBalls.push_back(beachBall.Get());
        // Losing a colour makes the system busy until the next Update has decided whether a ball
        // is waiting.
        beachBall->onColorRemoved.Add(Delegate<TileColor>(*this, [this](TileColor) { SetBusy(true); }));
    }
    if (beachBalls.empty()) gameplayController.DeactivateSystem<BeachBallActivationSystem>();
}

void BeachBallActivationSystem::Update(float dt) {
    bool isAnyWaiting = false;
    // Runs backwards so that erasing a ball moves only those already visited.
    for (std::size_t i = beachBalls.size(); i-- > 0;) {
        BeachBallMainTile& beachBall = *beachBalls[i];
        if (!beachBall.IsReadyToBeDestoryed() || beachBall.IsDestroyed()) continue;
        if (!QueryUtilities::HasTileOnTop<BeachBallMainTile>(beachBall.Parent()) ||
            !QueryUtilities::IsFullyFree(*beachBall.Parent())) {
            // A ball that is covered or locked stays in the list, keeps the system busy and is
            // tried again in the next Update.
            isAnyWaiting = true;
            continue;
        }
        // Removed before the animation starts, so that a later Update cannot activate the same
        // ball twice.
        beachBalls.erase(beachBalls.begin() + i);
        ActionUtilites::FullyLock<BeachBallActivationKeyType>(*beachBall.Parent()->Parent());
        presentationHandler->Activate(beachBall, Delegate<>(*this, [this, &beachBall] { Burst(beachBall); }));
    }
    SetBusy(isAnyWaiting);
}

void BeachBallActivationSystem::Burst(BeachBallMainTile& beachBall) {
    // Fetched while the ball is still on its square, because the distances below are measured from
    // there.
    const CellStack& origin = *beachBall.Parent()->Parent();
    for (SlaveTile& slave : beachBall.Slaves()) ActionUtilites::FullyUnlock(*slave.Parent()->Parent());
    UnlockAndDestroy(beachBall, destructionData);

    for (CellStack& cellStack : gameplayController.GetGameBoard().leftToRightTopDownCellStackArray) {
        if (!QueryUtilities::IsFullyFree(cellStack)) continue;
        // A square at distance 3 is hit after 3 * 0.06 = 0.18 seconds.
        const float delay = QueryUtilities::DistanceOf(origin, cellStack) * EXPLOSION_PROPAGATION_DELAY;
        beachBallActivationData.delayedCellStackHits.push_back({cellStack, delay});
        if (QueryUtilities::HasTileOnTop<ExplosiveTile>(cellStack))
            internalExplosionActivationData.delayedTargets.push_back({cellStack.CurrentTileStack(), beachBall, 0});
    }
}
