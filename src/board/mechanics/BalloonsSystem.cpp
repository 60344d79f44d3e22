/*
 * Links balloons to their tied tiles and destroys each balloon once it is ready to fly.
 */
#include "board/mechanics/BalloonsSystem.h"

BalloonsSystem::BalloonsSystem(GameplayController& gameplayController)
    : MechanicSystem(gameplayController),
      notReadyToFlyBalloons(QueryUtilities::ExtractTiles<BalloonMainTile>(gameBoard.leftToRightTopDownCellStackArray)) {
    for (Ptr<BalloonMainTile> balloon : notReadyToFlyBalloons)
        for (BalloonTiedTile& tiedTile : balloon->GetTiedTiles())
            tiedTile.onHit = Delegate<>(*balloon, [balloon, &tiedTile] { balloon->RemoveTiedTile(tiedTile); });
}

void BalloonsSystem::Update(float dt) {
    // The predicate also does the destroying. std::erase_if calls it once per balloon, and
    // returning true drops the balloon from the list, so it is not destroyed again.
    std::erase_if(notReadyToFlyBalloons, [this](Ptr<BalloonMainTile> balloon) {
        if (!balloon->IsReadyToFly()) return false;
        UnlockAndDestroy(*balloon, destructionData);
        return true;
    });
    DeactivateIfDone();
}
