/*
 * Charges the player for the level in two steps. Construction consumes the life, and the first
 * update with a successful swap or activation consumes the selected boosters and sends two events,
 * the second of which says which boosters are in play.
 */
#include "board/engine/LevelStartResourceConsumingSystem.h"

#include "board/engine/Events.h"
#include "board/engine/GameplayController.h"
#include "board/engine/LevelEndingSystem.h"
#include "board/engine/Records.h"

namespace {

ConsumedBoostersState ConsumeBoosters() {
    ConsumedBoostersState consumed;
    // Without the service nothing is consumed, but the events still go out, with no booster
    // chosen.
    if (!ServiceLocator::Has<PlayerBoosters>()) return consumed;
    auto& boosters = ServiceLocator::Find<PlayerBoosters>();
    for (const Booster booster : {Booster::TntRainbow, Booster::Rainbow, Booster::DoubleBomb}) {
        // Kept in a variable because ConsumeSelected also deselects the booster, and the check
        // below still needs the answer. A booster with infinite availability counts as chosen even
        // when it is not selected.
        const bool isSelected = boosters.IsSelected(booster);
        if (isSelected) boosters.ConsumeSelected(booster);
        if (isSelected || boosters.IsInfiniteBoosterAvailable(booster))
            consumed.SetConsumableBoostersStateToChosen(booster);
    }
    return consumed;
}

}  // namespace

LevelStartResourceConsumingSystem::LevelStartResourceConsumingSystem(GameplayController& gameplayController)
    : GameplaySystem(gameplayController),
      successfulSwapsData(GetFrameData<SuccessfulSwapsData>()),
      successfulUserActivationData(GetFrameData<SuccessfulUserActivationData>()) {
    SleepUnlessWritten(successfulSwapsData, successfulUserActivationData);
    gameplayController.GetLifeConsumer().ConsumeLife();
}

// If the player has won the level with hammers alone while the last matches still fall, a move no longer uses up the
// boosters.
void LevelStartResourceConsumingSystem::Update(float dt) {
    if (successfulSwapsData.data.empty() && successfulUserActivationData.targets.empty()) return;
    // Switched off before the win check, so that the first move settles the matter either way and
    // no later move charges boosters.
    gameplayController.DeactivateSystem<LevelStartResourceConsumingSystem>();
    if (gameplayController.GetSystem<LevelEndingSystem>()->IsWinReported()) return;
    const ConsumedBoostersState consumed = ConsumeBoosters();
    auto& eventManager = Events();
    eventManager.Propagate(LevelStartResourceConsumingEvent(), this);
    eventManager.Propagate(LevelStartedWithBoosters(consumed), this);
}
