#include "liveops/events/squidgame/SquidGameGameplayState.h"

#include "board/engine/LevelStoppingSystem.h"
#include "kit/Type.h"
#include "shell/framework/Localization.h"
#include "ui/JoySystem.h"

namespace SquidGame {

const Named<SquidGameGameplayState, GameplayState> named("SquidGameGameplayState");

bool SquidGameGameplayState::Setup(SquidGameEventController& newSurvival, const SquidGameBoard& newBoard,
                                   BoardConfig& config) {
    survival = newSurvival;
    board = newBoard;
    if (!GameplayState::Setup(config, board.index)) return false;
    survival->SendAnalytics(board, "Load");
    return true;
}

int SquidGameGameplayState::WinsAtStake() const { return survival->DoesCount(board) ? board.index : 0; }

// The life that a level costs is taken before it has begun. If another one is taken later, the board is lost.
void SquidGameGameplayState::OnLifeConsumed() {
    if (IsLevelStartResourcesConsumed()) survival->Lose(board);
}

// Counts the win as soon as it is certain, because the time of the step may end while the last pieces still fall.
void SquidGameGameplayState::Update() {
    EventLevel::Update();
    if (IsLevelStartResourcesConsumed() && Controller().GetSystem<LevelStoppingSystem>()->AreGoalsReachedForGood())
        CountWin();
}

void SquidGameGameplayState::GoBack() {
    survival->Screens().Enter();
    if (!isWon) survival->SendAnalytics(board, "Lose");
}

void SquidGameGameplayState::CountWin() {
    if (std::exchange(isWon, true)) return;
    isTooLate = !survival->DoesCount(board);
    survival->Win(board);
    survival->SendAnalytics(board, "Win");
}

void SquidGameGameplayState::OnLost() {
    ServiceLocator::Find<JoySystem>().SetPlayerJoy(false);
    survival->Lose(board);
}

// Before the player pays for more moves, he should know that they cannot save his place any more.
Ptr<Popup_GameOver> SquidGameGameplayState::OpenGameOverPopup() {
    const Ptr<Popup_GameOver> popup = EventLevel::OpenGameOverPopup();
    if (!survival->DoesCount(board)) Popup_ConfirmBox::Tell(Localized("SquidGame/TimeIsUp"));
    return popup;
}

void SquidGameGameplayState::OnResumeSucceed() { survival->SendAnalytics(board, "ExtraMove"); }

void SquidGameGameplayState::OpenWinPopup(int, Delegate<> onLeft) {
    if (isTooLate) return Popup_ConfirmBox::Tell(Localized("SquidGame/TooLate"), std::move(onLeft));
    constexpr int Coins = 0;
    OpenPopupWin("liveops/squidgame/Popup_SquidGameGameWin", Coins, std::move(onLeft));
}

}  // namespace SquidGame
