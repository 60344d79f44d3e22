#include "board/engine/ExplosionCreationSystem.h"

#include <algorithm>
#include <utility>

#include "board/engine/Events.h"
#include "board/engine/QueryUtilities.h"
#include "board/engine/Records.h"
#include "board/model/factories/TileFactory.h"

namespace {

// Of the stacks that the match has emptied, the one that came to rest last.
Ptr<TileStack> FindLastSettledIn(const Match& match) {
    Ptr<TileStack> last;
    for (Ptr<TileStack> tileStack : match.tileStacks) {
        if (!tileStack->IsDepleted() || tileStack->IsDestroyed()) continue;
        const auto releaseOf = [](const TileStack& stack) { return stack.componentCache.lockState->LastReleaseLock(); };
        if (!last || releaseOf(*tileStack) > releaseOf(*last)) last = tileStack;
    }
    return last;
}

Tile& CreateExplosive(TileFactory& tileFactory, std::size_t matchedTiles) {
    switch (matchedTiles) {
        case 4:
            return tileFactory.CreateRocketTile();
        case 5:
            return tileFactory.CreateBombTile();
        case 6:
            return tileFactory.CreateDynamiteTile();
        default:
            return tileFactory.CreateTNTBarrelTile();
    }
}

}  // namespace

ExplosionCreationSystem::ExplosionCreationSystem(GameplayController& gameplayController)
    : GameplaySystem(gameplayController),
      createdMatchesData(GetFrameData<CreatedMatchesData>()),
      tileFactory(ServiceLocator::Find<TileFactory>()),
      eventManager(Events()) {
    SleepUnlessWritten(createdMatchesData);
}

void ExplosionCreationSystem::Update(float dt) {
    for (const Match& match : createdMatchesData.data) TryCreateExplosiveItemFor(match);

    for (const ExplosivePlacementData& placement : std::exchange(pendingExplosives, {}))
        if (!placement.tileStack->IsDestroyed() && placement.tileStack->IsDepleted()) TryPlace(placement);
    SetBusy(!pendingExplosives.empty());
}

bool ExplosionCreationSystem::IsAwaiting(const TileStack& tileStack) const {
    return std::ranges::any_of(pendingExplosives, [&tileStack](const ExplosivePlacementData& placement) {
        return placement.tileStack.Get() == &tileStack;
    });
}

void ExplosionCreationSystem::TryCreateExplosiveItemFor(const Match& match) {
    const Ptr<TileStack> host = FindLastSettledIn(match);
    if (!host)
        eventManager.Propagate(ExplosiveNotCreatedFromMatchEvent(), this);
    else if (match.tileStacks.size() >= 4)
        TryPlace({*host, CreateExplosive(tileFactory, match.tileStacks.size())});
}

void ExplosionCreationSystem::TryPlace(const ExplosivePlacementData& placement) {
    auto& [tileStack, explosive] = placement;
    if (!QueryUtilities::IsFree(*tileStack)) {
        pendingExplosives.push_back(placement);
        return;
    }
    tileStack->Push(*explosive);
    eventManager.Propagate(TileGeneratedEvent(*tileStack, *explosive), this);
}
