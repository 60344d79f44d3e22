#pragma once

#include "map/story/ScenarioConfig.h"
#include "ui/menu/MainMenu.h"
#include "ui/popups/Popup_TouchDisabler.h"
#include "ui/rewards/RewardScenarioPlayer.h"

inline constexpr float MenuReturnDuration = 0.6f;  // seconds until the main menu's buttons are back after a story

// Plays whole stories on the open map. Meanwhile the main menu is hidden, and touches reach only what the story shows.
class MapStateScenarioPlayer : public MapScenarios {
  public:
    bool IsInMap() const override;
    // With `shouldSaveChanges`, the story's changes are stored before it begins. Otherwise they are only shown, until
    // the map opens again.
    void PlayScenario(const ResourceScenarioConfig& scenario, Delegate<> onFinish, bool shouldSaveChanges) override;
    void PlaySteps(const std::string& name, std::vector<ScenarioItem> steps, Delegate<> onFinish);
};
