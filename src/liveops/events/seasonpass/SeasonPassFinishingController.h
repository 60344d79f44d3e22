#pragma once

#include "foundation/base/Hears.h"
#include "foundation/base/SequentialSortedTaskChain.h"
#include "liveops/events/seasonpass/SeasonPassRewardBundle.h"
#include "ui/menu/MenuTask.h"

namespace SeasonPass {

class SeasonPassEventController;

// Shows the player the end of the season, once. He gets the rewards that he has earned but not claimed, and sees the
// stories that he has paid for. This waits for a quiet moment in the main menu or the lobby.
class SeasonPassFinishingController : public Living {
  public:
    explicit SeasonPassFinishingController(SeasonPassEventController& season);

    bool IsDue() const;  // the season is over, and its end has yet to be shown
    void FinishEvent(MenuTurn turn);
    void Debug_Finish();  // though the season has time left; it goes on at the next start

  private:
    void OnServerAnswered();
    void OnMenuInFront();
    void UndoEnding();
    void Claim();
    void Complete();

    SeasonPassEventController& season;
    bool isRunning = false;
    bool isFinishedByDeveloper = false;
    bool hasServerAnswered = false;  // since the main menu was last in front
    MenuTask task;
    Hears<LiveOpsAnsweredEvent> serverAnswered{*this, &SeasonPassFinishingController::OnServerAnswered};
    Hears<MainMenuInFrontEvent> menuInFront{*this, &SeasonPassFinishingController::OnMenuInFront};
};

}  // namespace SeasonPass
