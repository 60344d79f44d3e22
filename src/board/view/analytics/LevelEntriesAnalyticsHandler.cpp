/*
 * Turns level events into calls of the `Handle...` hooks, adding the number of the level on the
 * current screen. The base class picks the hook, a derived class decides what to report. `Send()`
 * is the shared end of the path for handlers with their own category, and it asks
 * `ShouldSendEvent()` each time.
 */
#include "board/view/analytics/LevelEntriesAnalyticsHandler.h"

#include "analytics/AnalyticsManager.h"
#include "analytics/LevelEvents.h"
#include "board/view/screen/GameplayState.h"
#include "economy/LifeManager.h"
#include "shell/framework/GameManager.h"

namespace {

Ptr<GameplayState> Screen() { return As<GameplayState>(GameManager::Instance()->CurrentState()); }
int LoadedLevelNumber() {
    const Ptr<GameplayState> screen = Screen();
    // Levels are indexed from 0 but reported from 1, so index 4 is reported as level 5.
    return screen ? screen->CurrentLevelIndex() + 1 : 0;  // 0 if no screen shows a level
}

}  // namespace

bool LevelEntriesAnalyticsHandler::ShouldDecrementHeart() {
    if (ServiceLocator::Find<LifeManager>().IsInInfiniteLife()) return false;
    const Ptr<GameplayState> screen = Screen();
    // Infinite life has already ruled out a cost. On a gameplay screen a life is lost only once
    // the start resources are consumed; with no such screen the answer is true.
    return !screen || screen->IsLevelStartResourcesConsumed();
}

void LevelEntriesAnalyticsHandler::OnStart() { HandleLevelStart(LoadedLevelNumber()); }

void LevelEntriesAnalyticsHandler::OnStartWithBoosters(const LevelStartedWithBoosters& started) {
    const int level = LoadedLevelNumber();
    // The flags are checked independently, so a start with two boosters calls two hooks.
    if (started.HasDoubleBomb) HandleLevelStartWithDoubleBomb(level);
    if (started.HasRainbow) HandleLevelStartWithRainbow(level);
    if (started.HasTntRainbow) HandleLevelStartWithTNTRainbow(level);
}

void LevelEntriesAnalyticsHandler::OnAbort() { HandleLevelAbort(LoadedLevelNumber()); }
void LevelEntriesAnalyticsHandler::OnWin(const LevelScoredEvent& won) {
    HandleLevelWin(won.score, LoadedLevelNumber());
}

void LevelEntriesAnalyticsHandler::OnEnd(const LevelEndedEvent& ended) {
    HandleLevelEnded(LoadedLevelNumber());
    // Every result reaches `HandleLevelEnded()` first, and a loss then adds its own call. Wins are
    // reported through `OnWin()`, which has the score.
    if (ended.result == LevelResult::Lose) HandleLevelLose(LoadedLevelNumber());
}

void LevelEntriesAnalyticsHandler::OnGiveUp() { HandleLevelGaveUp(LoadedLevelNumber()); }
void LevelEntriesAnalyticsHandler::OnRetry() { HandleLevelRetry(LoadedLevelNumber()); }
void LevelEntriesAnalyticsHandler::OnContinue(const LevelResumeWithExtraMoveEvent& bought) {
    HandleContinueWithExtraMove(bought.cost, LoadedLevelNumber());
}

void SpecificLevelEntriesAnalyticsHandler::Send(std::string_view entryType, int level) const {
    if (ShouldSendEvent())
        AnalyticsManager::SendEvent(AnalyticsData_Specific_LevelEntry(entryType, GetSpecificCategoryName(), level));
}
