/*
 * Raises the life capacity to the season's target and later brings it back to 5, and refreshes the
 * GUI only when the capacity has changed.
 */
#include "liveops/events/seasonpass/SeasonPassExtraLifeHandler.h"

#include "economy/Events.h"
#include "economy/GameProfiler.h"

namespace SeasonPass {

namespace {
constexpr int DefaultLifeCapacity = 5;
}

void SeasonPassExtraLifeHandler::ApplyExtraLifeCapacity() const {
    // The capacity is never lowered here, and a repeated call does not fill the lives again.
    if (targetLifeCapacity <= ServiceLocator::Find<LifeManager>().MaxLife()) return;
    ServiceLocator::Find<LifeManager>().SetLifeCapacity(targetLifeCapacity);
    Profile().FullLifeCount();
    Events().Propagate(UpdateGUIEvent());
}

void SeasonPassExtraLifeHandler::ResetLifeCapacityBackToNormal() const {
    LifeManager& lives = ServiceLocator::Find<LifeManager>();
    if (lives.MaxLife() <= DefaultLifeCapacity) return;
    lives.SetLifeCapacity(DefaultLifeCapacity);
    // With 7 stored lives the player keeps 5; with 3 he keeps 3.
    if (lives.StoredLife() > DefaultLifeCapacity) Profile().FullLifeCount();  // lowers them to the capacity
    Events().Propagate(UpdateGUIEvent());
}

}  // namespace SeasonPass
