#include "social/view/challenge/NeighborhoodChallengeActivationPolicy.h"

#include "economy/GameProfiler.h"
#include "social/NeighborhoodChallengeManager.h"

NeighborhoodChallengeActivationPolicy::NeighborhoodChallengeActivationPolicy(NeighborhoodChallengeManager& manager)
    : manager(manager) {
    CheckForActivation();
}

bool NeighborhoodChallengeActivationPolicy::ShouldActivate() const {
    const NeighborhoodChallengeSettings& settings = manager.Settings();
    const TaskManager& tasks = ServiceLocator::Find<TaskManager>();
    return settings.isEnabled && tasks.IsTaskDone(tasks.Task(settings.activationTask)) &&
           ServiceLocator::Find<GameProfiler>().LastUnlockedLevel() >= settings.activationLevelIndex;
}

void NeighborhoodChallengeActivationPolicy::CheckForActivation() {
    if (!manager.IsUnlocked() && ShouldActivate()) manager.Unlock();
}
