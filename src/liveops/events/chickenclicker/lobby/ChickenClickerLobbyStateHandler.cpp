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

ChickenClickerLobbyStateHandler::ChickenClickerLobbyStateHandler(ChickenClickerEventController& farm)
    : farm(farm),
      button(MainMenuButtonsSettings::ChickenClicker, "liveops/chickenclicker/MainMenuButton",
             Question<TimeSpan>(farm.Main(), &ChickenClickerMainHandler::GetDisplayRemainedTime),
             {*this, &Handler::OpenLobby}),
      intro(MainMenuTasksPriorities::ChickenClickerIntroTask, Often::Once(KeyOf(farm.Data(), "intro") + "_isShowed"),
            {*this, &Handler::Introduce}) {}

Ptr<State_ChickenClickerLobby> ChickenClickerLobbyStateHandler::Shown() const { return lobby.Shown(); }

void ChickenClickerLobbyStateHandler::OpenLobby() {
    if (std::exchange(isAsking, true)) return;
    waiting.BegingWaiting();
    farm.Main().MakeSureOfTime({*this, &Handler::OnTimeAsked});
}

void ChickenClickerLobbyStateHandler::OnTimeAsked(bool isKnown) {
    isAsking = false;
    waiting.CloseWaiting();
    if (invitation && (!isKnown || farm.Main().IsFinished())) invitation->Close();  // he cannot close it himself
    if (!isKnown) return Popup_ConfirmBox::Tell(Localized("Message/Network/InternetIsNotConnect"));
    if (!farm.Main().IsFinished()) return lobby.Open();
    if (!farm.Main().HasServer()) return Popup_ConfirmBox::Tell(Localized("ChickenClicker/Finished"));
    farm.Finish().OpenPopup();
}

void ChickenClickerLobbyStateHandler::SetUpLobby(State_ChickenClickerLobby& opened) {
    opened.Setup(farm);
    passiveEggs = farm.Main().OnPassiveEggs.Connect(opened, [this](std::int64_t eggs) { ShowPassiveEggs(eggs); });
    farm.Main().Evaluate();
    farm.ServerData().SendData();
}

void ChickenClickerLobbyStateHandler::Welcome() {
    if (farm.EarnPanel().ShouldOpenDailyRewards()) Popup_ChickenClickerDailyRewards::Open(farm);
    if (farm.Shop().ShouldOpen()) {
        farm.Shop().SetOpened();
        farm.Shop().ShowPopup();
    }
    const auto thank = [&purchase = farm.Purchase()](Popup_ChickenClickerEvaluationResult& popup) {
        popup.Setup(purchase.EarnedEggs(), {purchase, &ChickenClickerPurchaseHandler::TakeEarnedEggs});
    };
    if (farm.Purchase().EarnedEggs() > 0)
        OpenPopupAsync<Popup_ChickenClickerEvaluationResult>(
            "liveops/chickenclicker/Popup_ChickenClickerPurchaseResult", {*this, thank});
}

// If the player looks away several times without closing this popup, he finds only the last one.
void ChickenClickerLobbyStateHandler::ShowPassiveEggs(std::int64_t eggs) {
    if (welcome) welcome->Close();
    const auto setUp = [this, eggs](Popup_ChickenClickerEvaluationResult& popup) {
        welcome = popup;
        popup.Setup(eggs, {farm.Main(), &ChickenClickerMainHandler::TakePassiveEggs});
    };
    OpenPopupAsync<Popup_ChickenClickerEvaluationResult>("liveops/chickenclicker/Popup_ChickenClickerEvaluationResult",
                                                         {*this, setUp});
}

// Nobody is invited to a farm that has closed.
void ChickenClickerLobbyStateHandler::Introduce(MenuTurn turn) {
    if (farm.Main().IsFinished()) return;
    const auto setUp = [this, turn](Popup_MiniGameInvitation& popup) {
        invitation = popup;
        popup.Setup(Question<TimeSpan>(farm.Main(), &ChickenClickerMainHandler::GetDisplayRemainedTime),
                    {*this, &Handler::OpenLobby});
        turn.End();
    };
    OpenPopupAsync<Popup_MiniGameInvitation>("liveops/chickenclicker/Popup_ChickenClickerIntro", {*this, setUp});
}

}  // namespace ChickenClicker
