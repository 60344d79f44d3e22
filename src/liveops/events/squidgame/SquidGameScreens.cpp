/*
 * Leads the player between the menu, the lobby, the popups and the levels, and leaves the rules to
 * the event controller. Enter chooses between the lobby and the pre-step popup, while a level is
 * reached through OpenLevelInfo and then Play. Screens are filled by callbacks that may run later
 * than the request, so these callbacks ask the controller afresh or carry their own copy of the
 * board.
 */
#include "liveops/events/squidgame/SquidGameScreens.h"

#include "liveops/events/squidgame/SquidGameGameplayState.h"
#include "liveops/events/squidgame/SquidGamePopups.h"
#include "liveops/events/squidgame/lobby/State_SquidGameLobby.h"
#include "shell/framework/Localization.h"
#include "ui/level/Popup_LevelInfo.h"
#include "ui/popups/Popup_FetchableWrapper.h"

namespace SquidGame {

namespace {

// Gives the boards that would be lost: on the board with index 2 it is 2 while that board counts,
// and 0 once it does not. On any other screen it is 0 too.
int WinsAtStake() {
    const auto level = As<SquidGameGameplayState>(GameManager::Instance()->CurrentState());
    return level ? level->WinsAtStake() : 0;
}

}  // namespace

// The warning, the lobby and the button are given callbacks into this object and the controller,
// so both must outlive them.
SquidGameScreens::SquidGameScreens(SquidGameEventController& survival)
    : survival(survival),
      warning({.priority = RewardLossWarningsPriorities::SquidGame,
               .atStake = {*this, &WinsAtStake},
               .look = "liveops/squidgame/RewardLoss",
               .show = {*this, &SquidGameScreens::SayWhatIsAtStake}}),
      lobby("liveops/squidgame/State_SquidGameLobby", {*this, &SquidGameScreens::SetUpLobby},
            {*this, &SquidGameScreens::OnLobbySeen}),
      button(MainMenuButtonsSettings::SquidGame, "liveops/squidgame/MainMenuButton",
             {survival, &SquidGameEventController::GetRemainedTime}, {*this, &SquidGameScreens::Enter}) {}

// A player who comes from a level needs a screen, even if a corrected clock says that the first step has not begun yet.
void SquidGameScreens::Enter() {
    survival.Open();
    const bool comesFromLevel = bool(As<GameplayState>(GameManager::Instance()->CurrentState()));
    if (survival.HasBegun() || comesFromLevel) return lobby.Open();
    OpenPreStep();
}

void SquidGameScreens::SetUpLobby(State_SquidGameLobby& opened) { opened.Setup(survival); }

void SquidGameScreens::OnLobbySeen() {
    survival.OnLobbySeen();
    if (survival.WasPaymentInterrupted()) Popup_ConfirmBox::Tell(Localized("SquidGame/PaymentInterrupted"));
}

// --- Popups

void SquidGameScreens::OpenPreStep() {
    const auto setUp = [this](Popup_SquidGamePreStep& popup) { popup.Setup(survival); };
    OpenPopupAsync<Popup_SquidGamePreStep>("liveops/squidgame/Popup_SquidGamePreStep", {*this, setUp});
}

void SquidGameScreens::OpenInfo() {
    const auto setUp = [this](Popup_SquidGameInfo& popup) { popup.Setup(survival.Data().infoUrl); };
    OpenPopupAsync<Popup_SquidGameInfo>("liveops/squidgame/Popup_SquidGameInfo", {*this, setUp});
}

void SquidGameScreens::OpenGrandPrize() {
    // Reads the prize when the popup is set up, not when it is asked for, so it belongs to the
    // step that is current then.
    const auto setUp = [this](Popup_SquidGameGrandPrize& popup) {
        popup.Setup(survival.GetCurrentStep().grandPrize, survival.Data().lotteryRewardText);
    };
    OpenPopupAsync<Popup_SquidGameGrandPrize>("liveops/squidgame/Popup_SquidGameGrandPrize", {*this, setUp});
}

void SquidGameScreens::OpenParticipants() {
    const auto setUp = [this](Popup_SquidGameParticipants& popup) { popup.Setup(survival.Participants()); };
    OpenPopupAsync<Popup_SquidGameParticipants>("liveops/squidgame/Popup_SquidGameParticipants", {*this, setUp});
}

// --- Levels

void SquidGameScreens::OpenLevelInfo(Delegate<> onPurchase) {
    const SquidGameBoard board = survival.CurrentBoard();
    // Nothing opens if the player may not play now or the board cannot be loaded.
    const Ptr<BoardConfig> config = survival.CanPlay() ? survival.Load(board) : nullptr;
    if (!config) return;
    // Copies the board, because the popup calls this after OpenLevelInfo has returned. Play
    // therefore starts the board that the player was shown, even if the current one has changed
    // since.
    const auto play = [this, board] { Play(board); };
    GameManager::Instance()->OpenPopup<Popup_LevelInfo>(*config, board.index, std::move(onPurchase),
                                                        Delegate<>(*this, play));
}

// The step may have ended while the player was looking at the level's information. Then the level does not start, and
// costs no life.
void SquidGameScreens::Play(const SquidGameBoard& board) {
    if (!survival.DoesCount(board)) {
        GameManager::Instance()->ClosePopup(true);
        return Popup_ConfirmBox::Tell(Localized("SquidGame/TimeIsUp"));
    }
    // The board is copied again, since the reference may point into the popup's callback, which
    // need not live until the level is set up.
    const auto setUp = [this, board](SquidGameGameplayState& level) {
        const Ptr<BoardConfig> config = survival.Load(board);
        // Without a configuration the level's Setup is not called, and false reports the failure.
        return config && level.Setup(survival, board, *config);
    };
    EventLevel::Open<SquidGameGameplayState>("liveops/squidgame/SquidGameGameplayState", {*this, setUp});
}

// A player who only leaves the level keeps the boards that he has won, unless he had lost this one and paid to go on.
void SquidGameScreens::SayWhatIsAtStake(Node& sign, int) {
    // In the game over popup, and on the first board, where there are no wins to keep, the sign's
    // own text stays.
    if (!sign.FindAbove<Popup_GameOver>() && survival.CurrentBoard().index > 0)
        sign.FindNode("stakeText")->Get<TextAdapter>()->SetText(Localized("SquidGame/Leaving"));
}

}  // namespace SquidGame
