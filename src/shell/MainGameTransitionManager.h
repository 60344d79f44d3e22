#pragma once

#include "ui/transitions/GameTransitionManager.h"

class MainGameTransitionManager : public GameTransitionManager {
  public:
    void GoToLevel(BoardConfig& boardConfig, int selectedLevelIndex) override;
    void GoToScreen(std::function<bool()> open) override;
    bool IsInCampaign() const override;
    bool IsInMap() const override;

  protected:
    void GoToMap(std::unique_ptr<TransitionEffect> effect, std::string_view mapId, bool keepPopups,
                 Delegate<> onMapLoadComplete) override;

  private:
    void Move(TransitionEffect& effect, Delegate<> switchScreens, Delegate<> onArrived = {});
    void OpenMapAndSetup(std::string_view mapId, bool isContinue, const Delegate<>& onMapLoadComplete);
    void OpenMainMenu();

    bool isMoving = false;  // until the screens have changed
};
