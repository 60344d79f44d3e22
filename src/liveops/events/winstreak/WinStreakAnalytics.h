#pragma once

#include "analytics/AnalyticsDataBase.h"
#include "board/view/analytics/LevelEntriesAnalyticsHandler.h"

// How far the run was when a level began. It is global, because analytics names it after its type.
struct AnalyticsData_WinStreak_Load : AnalyticsDataBase {
    AnalyticsData_WinStreak_Load(std::string_view type, int step) : winStreakType(type), winStreakStep(step) {}

    const std::string winStreakType;
    const int winStreakStep;  // -1 before the first
};

namespace WinStreak {

class WinStreakEventController;

class WinStreakGeneralAnalyticsHandler : public Living {
  public:
    explicit WinStreakGeneralAnalyticsHandler(const WinStreakEventController& streak) : streak(streak) {}

  private:
    void OnLevelStarted();

    const WinStreakEventController& streak;
    Hears<LevelStartedEvent> levelStarted{*this, &WinStreakGeneralAnalyticsHandler::OnLevelStarted};
};

// Reports the levels that are played during the event. The dog school reports its own levels.
class WinStreakSpecificLevelEntriesAnalyticsHandler : public SpecificLevelEntriesAnalyticsHandler {
    std::string GetSpecificCategoryName() const override { return "WinStreak"; }
    bool ShouldSendEvent() const override;
};

}  // namespace WinStreak
