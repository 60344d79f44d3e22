#pragma once

#include "map/story/ScenarioConfig.h"
#include "ui/menu/MainMenu.h"
#include "ui/popups/Popup_TouchDisabler.h"
#include "ui/rewards/RewardScenarioPlayer.h"

inline constexpr float MenuReturnDuration = 0.6f;  // seconds until its buttons have come back after a story

// Plays whole stories on the open map: the main menu makes way, and touches reach only what the story shows.
class MapStateScenarioPlayer : public MapScenarios {
  public:
    bool IsInMap() const override;
    // With `shouldSaveChanges` what it leaves behind is stored before it begins; else the map shows it once.
    void PlayScenario(const ResourceScenarioConfig& scenario, Delegate<> onFinish, bool shouldSaveChanges) override;
    void PlaySteps(const std::string& name, std::vector<ScenarioItem> steps, Delegate<> onFinish);
};
