#include "liveops/events/seasonpass/SeasonPassFinishingController.h"

#include "economy/view/Purchase.h"
#include "liveops/events/seasonpass/Popup_SeasonPassEventEnding.h"
#include "liveops/events/seasonpass/SeasonPassEventController.h"
#include "liveops/events/seasonpass/lobby/State_SeasonPassLobby.h"
#include "ui/menu/MainMenu.h"
#include "ui/menu/MainMenuTasksPriorities.h"
#include "ui/popups/Popup_FetchableWrapper.h"
#include "ui/transitions/GameTransitionManager.h"

namespace SeasonPass {

SeasonPassFinishingController::SeasonPassFinishingController(SeasonPassEventController& season)
    : season(season),
      task(MainMenuTasksPriorities::SeasonPassFinishing, {*this, &SeasonPassFinishingController::IsDue},
           {*this, &SeasonPassFinishingController::FinishEvent}, "SeasonPass_Finishing") {}

// The end waits for payments that are under way, so that the player still gets what he pays for.
bool SeasonPassFinishingController::IsDue() const {
    return season.data.IsOver() && !isRunning && !season.stored.isEndShown.Get() && !season.ticket.IsInPayment() &&
           !season.specialOffers.IsInPayment() && !season.openTicket.IsOpen() && !season.openBadges.IsOpen();
}

// The end may also be shown in the lobby.
void SeasonPassFinishingController::OnServerAnswered() {
    hasServerAnswered = true;
    if (!season.lobby.Shown() || !IsDue()) return;
    if (const Ptr<GameState> top = GameManager::Instance()->CurrentPopup()) top->Close();
    FinishEvent({});
}

// A menu that is just opening runs its tasks, one of which shows the end. In a menu that is already open, the end is
// shown as soon as nothing lies above it, such as the popup of another event that has ended, too.
void SeasonPassFinishingController::OnMenuInFront() {
    if (!season.data.IsOver() && !isFinishedByDeveloper) UndoEnding();
    const bool isAlone = bool(As<MainMenu>(GameManager::Instance()->CurrentPopup()));
    if (!isAlone || !IsDue() || !std::exchange(hasServerAnswered, false)) return;
    ServiceLocator::Find<MainMenuTaskChainService>().Stop();
    FinishEvent({});
}

// A clock that ran ahead may be corrected while the end is shown, or just after it. The season then goes on, and gets
// back its button and what the ticket brings.
void SeasonPassFinishingController::UndoEnding() {
    season.lobby.PlaceMainMenuButton();
    if (!season.stored.isEndShown.Get()) return;
    season.stored.isEndShown.Set(false);
    season.ticket.GoToGoldenTicketIsPurchasedMode();
}

void SeasonPassFinishingController::Debug_Finish() {
    isFinishedByDeveloper = true;
    FinishEvent({});
}

void SeasonPassFinishingController::FinishEvent(MenuTurn turn) {
    season.intro.CloseIntro();
    season.lobby.RemoveMainMenuButton();
    season.specialOffers.RemoveMainMenuButton();
    const auto setUp = [this, turn](Popup_SeasonPassEventEnding& popup) {
        popup.Setup(!season.steps.GetAllAvailableRewards().empty(), season.data.seasonPassTitle,
                    {*this, &SeasonPassFinishingController::Claim});
        isRunning = true;
        // If something else closes the popup, the season has not ended yet.
        popup.OnCloseEvent.Add({*this, [this] { isRunning = false; }});
        turn.End();
    };
    OpenPopupAsync<Popup_SeasonPassEventEnding>(season.data.Look("Popup_SeasonPassEventEnding"), {*this, setUp});
}

// Runs until no rewards are left, because badges among them may pass further steps.
void SeasonPassFinishingController::Claim() {
    isRunning = true;
    const RewardBundles rewards = season.steps.GetAllAvailableRewards();
    if (rewards.empty())
        season.scenarios.PlayAllPremiumPendingScenarios({*this, &SeasonPassFinishingController::Complete});
    else
        SeasonPassRewardBundleClaimer::TryClaim(rewards, {*this, &SeasonPassFinishingController::Claim}, true);
}

// When the map opens, this season is removed, and another one may begin.
void SeasonPassFinishingController::Complete() {
    isRunning = false;
    season.extraLife.ResetLifeCapacityBackToNormal();
    season.stored.isEndShown.Set(true);
    if (!MainMenu::Instance()) Transitions().GoToLastMap<DarkInTransitionEffect>();
}

}  // namespace SeasonPass
