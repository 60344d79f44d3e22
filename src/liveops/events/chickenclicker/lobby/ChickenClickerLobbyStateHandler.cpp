/*
 * Takes the player from the main menu button or the invitation into the lobby, and decides which
 * popups meet him there. Both ways in go through OpenLobby, which asks for the time first;
 * OnTimeAsked then opens the lobby, tells him why not, or shows the finish. The lobby opens in two
 * steps: SetUpLobby while it is still unseen, then OpenWaitingPopups. Eggs reported between the
 * two wait in unseenEggs, and later ones get a popup at once.
 */
#include "liveops/events/chickenclicker/lobby/ChickenClickerLobbyStateHandler.h"

#include "liveops/events/chickenclicker/ChickenClickerEventController.h"
#include "liveops/events/chickenclicker/lobby/Popup_ChickenClickerDailyRewards.h"
#include "liveops/events/chickenclicker/lobby/Popup_ChickenClickerEvaluationResult.h"
#include "liveops/events/chickenclicker/lobby/State_ChickenClickerLobby.h"
#include "liveops/events/common/minigame/MiniGameInvitation.h"
#include "shell/framework/Localization.h"
#include "ui/popups/Popup_ConfirmBox.h"
#include "ui/popups/Popup_FetchableWrapper.h"

namespace ChickenClicker {

ChickenClickerLobbyStateHandler::ChickenClickerLobbyStateHandler(ChickenClickerEventController& event)
    : event(event),
      button(MainMenuButtonsSettings::ChickenClicker, "liveops/chickenclicker/MainMenuButton",
             Question<TimeSpan>(event.Main(), &ChickenClickerMainHandler::GetDisplayRemainedTime),
             {*this, &Handler::OpenLobby}),
      intro(MainMenuTasksPriorities::ChickenClickerIntroTask, Often::Once(KeyOf(event.Data(), "intro") + "_isShowed"),
            {*this, &Handler::ShowIntro}) {}

Ptr<State_ChickenClickerLobby> ChickenClickerLobbyStateHandler::Shown() const { return lobby.Shown(); }

void ChickenClickerLobbyStateHandler::OpenLobby() {
    // The exchange sets the flag and returns its old value, so a second tap during the question
    // does nothing. OnTimeAsked clears the flag; without that the button would stay dead.
    if (std::exchange(isAsking, true)) return;
    waiting.BegingWaiting();
    event.Main().MakeSureOfTime({*this, &Handler::OnTimeAsked});
}

void ChickenClickerLobbyStateHandler::OnTimeAsked(bool isKnown) {
    isAsking = false;
    waiting.CloseWaiting();
    // With an unknown time IsFinished is not asked, as its answer would depend on that time. If
    // play still goes on, the invitation is not closed here.
    if (invitation && (!isKnown || event.Main().IsFinished())) invitation->Close();  // he cannot close it himself
    if (!isKnown) return Popup_ConfirmBox::Tell(Localized("Message/Network/InternetIsNotConnect"));
    if (!event.Main().IsFinished()) return lobby.Open();
    // After the end of play there are results to show only with a server; without one a message
    // has to do.
    if (!event.Main().HasServer()) return Popup_ConfirmBox::Tell(Localized("ChickenClicker/Finished"));
    event.Finish().OpenPopup();
}

void ChickenClickerLobbyStateHandler::SetUpLobby(State_ChickenClickerLobby& opened) {
    opened.Setup(event);
    // Cleared before the handler is connected and Evaluate is called, so that eggs of an earlier
    // visit are not shown again and new ones are not wiped out.
    unseenEggs = 0;
    // A later report replaces the earlier one and is not added to it: 50 and then 80 leave 80.
    passiveEggs = event.Main().OnPassiveEggs.Connect(opened, [this](std::int64_t eggs) { unseenEggs = eggs; });
    event.Main().Evaluate();
    event.ServerData().SendData();
}

// The last one to open lies on top.
void ChickenClickerLobbyStateHandler::OpenWaitingPopups() {
    if (event.Shop().ShouldOpen()) {
        // Marked as opened before the popup is asked for, so that the next check does not depend
        // on when it appears.
        event.Shop().SetOpened();
        event.Shop().ShowPopup();
    }
    if (event.EarnPanel().ShouldOpenDailyRewards()) {
        event.EarnPanel().SetDailyRewardsOpened();
        Popup_ChickenClickerDailyRewards::Open(event);
    }
    // The lambda keeps a reference to the purchase handler and reads the eggs when the popup is
    // set up, so the number includes purchases that come in while it loads.
    const auto setUp = [&purchase = event.Purchase()](Popup_ChickenClickerEvaluationResult& popup) {
        popup.Setup(purchase.EarnedEggs(), {purchase, &ChickenClickerPurchaseHandler::TakeEarnedEggs});
    };
    if (event.Purchase().EarnedEggs() > 0)
        OpenPopupAsync<Popup_ChickenClickerEvaluationResult>(
            "liveops/chickenclicker/Popup_ChickenClickerPurchaseResult", {*this, setUp});
    if (unseenEggs > 0) ShowPassiveEggs(unseenEggs);
    // From here on the lobby can be seen, so this handler takes the place of the one that only
    // stored the number. Shown() has to be non-null here.
    passiveEggs = event.Main().OnPassiveEggs.Connect(*Shown(), [this](std::int64_t eggs) { ShowPassiveEggs(eggs); });
}

// If the player looks away several times without closing this popup, he finds only the last one.
void ChickenClickerLobbyStateHandler::ShowPassiveEggs(std::int64_t eggs) {
    if (passiveEggsPopup) passiveEggsPopup->Close();
    const auto setUp = [this, eggs](Popup_ChickenClickerEvaluationResult& popup) {
        // Known only once the popup exists, so it is stored here and not after the call that opens
        // it.
        passiveEggsPopup = popup;
        popup.Setup(eggs, {event.Main(), &ChickenClickerMainHandler::TakePassiveEggs});
    };
    OpenPopupAsync<Popup_ChickenClickerEvaluationResult>("liveops/chickenclicker/Popup_ChickenClickerEvaluationResult",
                                                         {*this, setUp});
}

void ChickenClickerLobbyStateHandler::ShowIntro(MenuTurn turn) {
    if (event.Main().IsFinished()) return;  // nobody is invited after the end of play
    const auto setUp = [this, turn](Popup_MiniGameInvitation& popup) {
        // Remembered so that OnTimeAsked can close it.
        invitation = popup;
        popup.Setup(Question<TimeSpan>(event.Main(), &ChickenClickerMainHandler::GetDisplayRemainedTime),
                    {*this, &Handler::OpenLobby});
        turn.End();
    };
    OpenPopupAsync<Popup_MiniGameInvitation>("liveops/chickenclicker/Popup_ChickenClickerIntro", {*this, setUp});
}

}  // namespace ChickenClicker
