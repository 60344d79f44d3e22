#pragma once

#include "runtime/interface/Image.h"
#include "ui/RemainedTimePresenter.h"
#include "ui/level/HookContainer.h"

namespace WinStreak {

class WinStreakEventController;

// Shows the step that the run has reached, on a level's information and in the win popup. If there is a new step, the
// player sees it take the place of the old one.
class WinStreakHook : public HookItem {
  public:
    void Setup(WinStreakEventController& newStreak);
    void OpenWinStreakPopup();

    void Describe(Fields& field) override;

  private:
    std::string IconOf(int stepIndex) const;
    void ChangeIcon(const std::string& nextIcon);

    Ptr<WinStreakEventController> streak;
    std::string noReachedStepIcon;
    Ref<Image> stepIconImage;
    Ref<RemainedTimePresenter> remainedTimePresenter;
};

}  // namespace WinStreak
