/*
 * Holds the player's tickets, the selected level and the server's list of challenges, and
 * announces an unlocking or a changed level by events. A win adds a ticket and marks the selected
 * level as won, while drawing another is left to the level selector. The player's own challenge is
 * picked by name from the list, so SetActiveChallenges has to come before
 * SetPlayerActiveChallenge.
 */
#include "social/NeighborhoodChallengeManager.h"

#include <algorithm>
#include <utility>

#include "foundation/base/DebugPro.h"
#include "server/ITimeManager.h"
#include "shell/data/LevelManager.h"
#include "social/NeighborHoodChallengeLogTag.h"

const Named<NeighborHoodChallengeLogTag, LogTag> named("NeighborHoodChallengeLogTag");

NeighborhoodChallengeManager::NeighborhoodChallengeManager(const NeighborhoodChallengeSettings& settings,
                                                           const NeighborhoodChallengeServerConfig& serverConfig)
    : settings(settings) {
    // The maximum and the duration come first, because Load cuts the stored count to the maximum,
    // which is 0 until it is set.
    ticket.SetMaxValue(serverConfig.maxTicket);
    ticket.SetRegenerationDurationInSeconds(settings.ticketRegenerationDurationInSeconds);
    ticket.Load();
}

void NeighborhoodChallengeManager::Unlock() {
    if (std::exchange(isUnlocked, true)) return;
    Events().Propagate(NeighborhoodChallengeUnlockedEvent(), this);
}

int NeighborhoodChallengeManager::CurrentLevelIndex() const {
    // The stored index can lie beyond the last level: 120 with 100 levels gives 99. With no levels
    // the result is -1, for which CurrentLevel returns null.
    return std::min(levelSelector.SelectedLevel(), ServiceLocator::Find<LevelManager>().TotalLevels() - 1);
}

Ptr<BoardConfig> NeighborhoodChallengeManager::CurrentLevel() const {
    const int index = CurrentLevelIndex();
    return index < 0 ? nullptr : ServiceLocator::Find<LevelManager>().GetLevelConfig(index);
}

void NeighborhoodChallengeManager::ChangeLevel() {
    const int previous = levelSelector.SelectedLevel();
    levelSelector.ForceSelectNewLevel();
    const NCLevelChangedEvent changed(previous, levelSelector.SelectedLevel());
    Events().Propagate(changed, this);
}

void NeighborhoodChallengeManager::HandleLevelWinning() {
    // With the tickets at their maximum this adds nothing, since the count is clamped.
    ticket.AddValue(1);
    levelSelector.MarkAsWon();
}

void NeighborhoodChallengeManager::SetActiveChallenges(std::vector<ChallengeData> challenges) {
    activeChallenges = std::move(challenges);
    for (const ChallengeData& challenge : activeChallenges)
        DebugPro::LogInfo<NeighborHoodChallengeLogTag>("Challenge " + challenge.name);
}

bool NeighborhoodChallengeManager::SetPlayerActiveChallenge(std::string_view name) {
    userInfo.activeChallenge.reset();
    const auto found = std::ranges::find(activeChallenges, name, &ChallengeData::name);
    // A copy, so it stays as it is when SetActiveChallenges replaces the list.
    if (found != activeChallenges.end()) userInfo.activeChallenge = *found;
    return userInfo.activeChallenge.has_value();
}

// Goes by the server's time: if the device's clock were ahead, the player could not enter any level.
bool NeighborhoodChallengeManager::IsOver() const {
    const ITimeManager& time = ServerTime();
    const std::optional<ChallengeData>& challenge = userInfo.activeChallenge;
    // Until the time is synced the answer is false. The end time itself already counts as over.
    return challenge && time.IsTimeSyncedWithServer() && time.GetCurrentServerUTCTime() >= challenge->endTime;
}

void NeighborhoodChallengeManager::MarkAsClaimed(std::string_view name) { std::erase(notClaimedChallenges, name); }
