#pragma once

#include <memory>

#include "economy/Reward.h"
#include "foundation/base/Hears.h"
#include "ui/level/Popup_WinBase.h"

namespace Contest {

class ContestEventController;

// Shows in the win popup what a contest has credited, by the look's "WinReward". Each contest has a kind of reward of
// its own for that, so that two of them do not flow together.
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
