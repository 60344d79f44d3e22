#pragma once

#include "runtime/interface/Image.h"
#include "ui/RemainedTimePresenter.h"
#include "ui/level/HookContainer.h"

namespace WinStreak {

class WinStreakEventController;

// The step that the run has reached, on the information of a level and on its win. A new one takes the old one's place
// before the player's eyes.
class WinStreakHook : public HookItem {
  public:
    void Setup(WinStreakEventController& newStreak);
    void OpenWinStreakPopup();

    void Describe(Fields& field) override;

  private:
    std::string IconOf(int stepIndex) const;
    void Change(const std::string& nextIcon);

    Ptr<WinStreakEventController> streak;
    std::string noReachedStepIcon;
    Ref<Image> stepIconImage;
    Ref<RemainedTimePresenter> remainedTimePresenter;
};

}  // namespace WinStreak
