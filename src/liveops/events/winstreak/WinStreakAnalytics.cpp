/*
 * Reports the look's analytics type and the current step when a level starts, and holds back the
 * level entries of dog training.
 */
#include "liveops/events/winstreak/WinStreakAnalytics.h"

#include "analytics/AnalyticsManager.h"
#include "liveops/events/winstreak/WinStreakEventController.h"
#include "shell/framework/GameManager.h"

namespace WinStreak {

void WinStreakGeneralAnalyticsHandler::OnLevelStarted() {
    AnalyticsManager::SendEvent(AnalyticsData_WinStreak_Load(streak.Look().analyticsType, streak.CurrentStepIndex()));
}

bool WinStreakSpecificLevelEntriesAnalyticsHandler::ShouldSendEvent() const {
    const Ptr<GameState> screen = GameManager::Instance()->CurrentState();
    // Without a current screen the event is sent.
    return !screen || screen->ReportedAs().levelType != "DogTraining";
}

}  // namespace WinStreak
