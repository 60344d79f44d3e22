#pragma once

#include <memory>

#include "economy/Reward.h"
#include "foundation/base/Hears.h"
#include "ui/level/Popup_WinBase.h"

namespace Contest {

class ContestEventController;

// Shows in the win popup the badges that a contest has credited, with the template "WinReward" of its look. Each
// contest has its own kind of reward for that, so that the badges of two contests are not added up.
class WonBadges : public Living {
  public:
    WonBadges(const ContestEventController& contest, std::unique_ptr<Reward> shown);

  private:
    void OnWinSetUp(const PopupWinSetupEvent& setUp);

    const ContestEventController& contest;
    const std::unique_ptr<Reward> shown;
    Hears<PopupWinSetupEvent> winSetUp{*this, &WonBadges::OnWinSetUp};
};

}  // namespace Contest
