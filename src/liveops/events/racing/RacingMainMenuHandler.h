#pragma once

#include "liveops/events/common/EventButton.h"
#include "liveops/events/common/Intro.h"
#include "ui/menu/MainMenuTasksPriorities.h"

namespace Racing {

class RacingEventController;

// On which occasion the popup for a new stage opens. Without a connection, it waits for one.
enum class StageOffer { Intro, NextStage, AfterLose, NoConnection };

// What the race shows in the main menu: its button, and popups that open by themselves. Without a connection, none of
// them opens.
class RacingMainMenuHandler : public Living {
    using Handler = RacingMainMenuHandler;

  public:
    explicit RacingMainMenuHandler(RacingEventController& race);

    // The next main menu hands over the prize, and then offers the next stage. The lobby calls this before it closes.
    void StartRewardsClaimTask();
    void OfferStage(StageOffer offer, const MenuTurn& turn = {});

  private:
    void OnButtonClick();
    bool IsLostStageDue() const;
    void ShowLostStage(MenuTurn turn);
    void ShowIntro(MenuTurn turn);
    bool IsClaimDue() const;
    void Claim(MenuTurn turn);
    bool IsNextStageDue() const;
    void ShowNextStage(MenuTurn turn);
    bool IsEndDue() const;
    void ShowEnd(MenuTurn turn);

    RacingEventController& race;
    bool shouldClaim = false;
    bool shouldOfferNextStage = false;

    EventButton button;
    MenuTask lostStageTask{MainMenuTasksPriorities::RacingMainMenuStageLosePopupTask,
                           {*this, &Handler::IsLostStageDue},
                           {*this, &Handler::ShowLostStage}};
    Intro intro;
    MenuTask claimTask{MainMenuTasksPriorities::RacingMainMenuStartRewardClaimTask,
                       {*this, &Handler::IsClaimDue},
                       {*this, &Handler::Claim}};
    MenuTask nextStageTask{MainMenuTasksPriorities::RacingMainMenuStartNewStageTask,
                           {*this, &Handler::IsNextStageDue},
                           {*this, &Handler::ShowNextStage}};
    MenuTask endTask{MainMenuTasksPriorities::RacingMainMenuEventFinishPopupTask,
                     {*this, &Handler::IsEndDue},
                     {*this, &Handler::ShowEnd}};
};

}  // namespace Racing
