/*
 * Checks the conditions for the challenge when built and after each finished task. Reaching the
 * level starts no check of its own.
 */
#include "social/view/challenge/NeighborhoodChallengeActivationPolicy.h"

#include "economy/GameProfiler.h"
#include "social/NeighborhoodChallengeManager.h"

NeighborhoodChallengeActivationPolicy::NeighborhoodChallengeActivationPolicy(NeighborhoodChallengeManager& manager)
    : manager(manager) {
    // The task may have been done in an earlier run, and then no event would come for it.
    CheckForActivation();
}

bool NeighborhoodChallengeActivationPolicy::ShouldActivate() const {
    const NeighborhoodChallengeSettings& settings = manager.Settings();
    const TaskManager& tasks = Tasks();
    return settings.isEnabled && tasks.IsTaskDone(tasks.Task(settings.activationTask)) &&
           Profile().LastUnlockedLevel() >= settings.activationLevelIndex;
}

void NeighborhoodChallengeActivationPolicy::CheckForActivation() {
    if (!manager.IsUnlocked() && ShouldActivate()) manager.Unlock();
}
