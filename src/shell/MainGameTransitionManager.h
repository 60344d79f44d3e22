#pragma once

#include "ui/transitions/GameTransitionManager.h"

class MainGameTransitionManager : public GameTransitionManager {
  public:
    void GoToLevel(BoardConfig& boardConfig, int selectedLevelIndex) override;
    bool IsInCampaign() const override;

  protected:
    void GoToLastMap(std::unique_ptr<TransitionEffect> effect, bool keepPopups, Delegate<> onMapLoadComplete) override;

  private:
    void Move(TransitionEffect& effect, std::function<void()> switchScreens, Delegate<> onArrived = {});
    void OpenMapAndSetup(bool isContinue, const Delegate<>& onMapLoadComplete);

    bool isMoving = false;  // until the screens have changed
};
