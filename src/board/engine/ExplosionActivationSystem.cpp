#include "board/engine/ExplosionActivationSystem.h"

#include <algorithm>
#include <cstdlib>

#include "board/engine/Events.h"
#include "board/engine/GameplayController.h"
#include "board/engine/QueryUtilities.h"
#include "board/model/kinds/Explosives.h"

namespace {

Ptr<ExplosiveTile> ExplosiveOn(Ptr<TileStack> tileStack) {
    if (!tileStack || tileStack->IsDestroyed() || tileStack->IsDepleted()) return nullptr;
    return As<ExplosiveTile>(tileStack->Top());
}

}  // namespace

ExplosionActivationSystem::ExplosionActivationSystem(GameplayController& gameplayController)
    : GameplaySystem(gameplayController),
      cellStackBoard(gameplayController.GetGameBoard().GetCellStackBoard()),
      eventManager(Events()),
      internalExplosionActivationData(GetFrameData<InternalExplosionActivationData>()),
      userRequestedTileStackActivationData(GetFrameData<UserRequestedTileStackActivationData>()),
      successfulUserActivationData(GetFrameData<SuccessfulUserActivationData>()),
      executedSwapsData(GetFrameData<ExecutedSwapsData>()),
      explosionActivationData(GetFrameData<ExplosionActivationData>()) {
    SleepUnlessWritten(internalExplosionActivationData, userRequestedTileStackActivationData, executedSwapsData);
}

void ExplosionActivationSystem::Update(float dt) {
    for (DelayedActivationData& scheduled : scheduledExplosiveActivations) scheduled.delay -= dt;
    DetermineExplosivesToProcess();
    SetBusy(!scheduledExplosiveActivations.empty());

    // The record also serves as the queue: explosives that are set off by an explosion are appended to it.
    const RecordList<ExplosionProcessingData>& explosives = explosionActivationData.processedExplosives;
    for (std::size_t i = 0; i < explosives.size(); ++i) {
        ExplosiveTile& explosive = *explosives[i].explosiveTile;
        Activate(explosive, explosives[i].distanceToFirstCause);
        onTileExplosion.Raise(explosive);
    }
}

void ExplosionActivationSystem::DetermineExplosivesToProcess() {
    for (const DelayedActivationData& delayed : internalExplosionActivationData.delayedTargets)
        if (ExplosiveOn(delayed.tileStack)) scheduledExplosiveActivations.push_back(delayed);
    for (Ptr<TileStack> tileStack : internalExplosionActivationData.targets) TryEnqueue(tileStack);
    for (Ptr<TileStack> tileStack : userRequestedTileStackActivationData.targets) {
        if (!ExplosiveOn(tileStack)) continue;
        TryEnqueue(tileStack);
        successfulUserActivationData.targets.insert(tileStack);
    }
    for (std::size_t i = scheduledExplosiveActivations.size(); i-- > 0;) {
        const DelayedActivationData scheduled = scheduledExplosiveActivations[i];
        if (scheduled.delay > 0) continue;
        TryEnqueue(scheduled.tileStack, 0, scheduled.cause);
        scheduledExplosiveActivations.erase(scheduledExplosiveActivations.begin() + i);
    }
    for (const auto& [origin, destination] : executedSwapsData.data) {
        TryEnqueue(origin->CurrentTileStack());
        TryEnqueue(destination->CurrentTileStack());
    }
}

void ExplosionActivationSystem::TryEnqueue(Ptr<TileStack> tileStack, int distanceToFirstCause, Ptr<Tile> directCause) {
    const Ptr<ExplosiveTile> explosive = ExplosiveOn(tileStack);
    if (!explosive) return;
    RecordList<ExplosionProcessingData>& explosives = explosionActivationData.processedExplosives;
    const bool isEnqueued = std::ranges::any_of(
        explosives, [explosive](const ExplosionProcessingData& other) { return other.explosiveTile == explosive; });
    if (!isEnqueued) explosives.push_back({explosive, directCause, distanceToFirstCause});
}

void ExplosionActivationSystem::Activate(ExplosiveTile& explosive, int distanceToFirstCause) {
    const IntVector2 center = explosive.Parent()->Parent()->Position();
    const int radius = explosive.MaxEffectRadius();
    SingleExplosionHitData explosion{{}, explosive};
    explosion.hitsData.reserve((2 * radius + 1) * (2 * radius + 1));

    for (int x = -radius; x <= radius; ++x)
        for (int y = -radius; y <= radius; ++y) {
            const int distance = std::abs(x) + std::abs(y);
            if (distance > explosive.EffectDistance()) continue;
            const Ptr<CellStack> cellStack = cellStackBoard[center + IntVector2{x, y}];
            if (!cellStack) continue;
            const Ptr<TileStack> tileStack = cellStack->CurrentTileStack();
            if (tileStack && !QueryUtilities::IsFree(*tileStack)) continue;

            const int distanceOfHit = distance + distanceToFirstCause;
            explosion.hitsData.push_back({cellStack, distanceOfHit * explosionPropagationDelay});
            TryEnqueue(tileStack, distanceOfHit, explosive);
        }

    eventManager.Propagate(ExplosiveActivatedEvent(explosive), this);
    explosionActivationData.explosionsHitData.push_back(std::move(explosion));
}
