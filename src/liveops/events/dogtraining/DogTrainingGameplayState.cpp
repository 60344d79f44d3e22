/*
 * Connects a level of the school with the player's profile, his joy and the lobby. Setup has to
 * come first, because going back and the game over popup both need the school. A win is paid in
 * two steps: OnWinBegun gives the least amount and the life, and OnWon adds what the final score
 * exceeds it by.
 */
#include "liveops/events/dogtraining/DogTrainingGameplayState.h"

#include "economy/GameProfiler.h"
#include "kit/Type.h"
#include "liveops/events/dogtraining/DogTrainingEventController.h"
#include "shell/framework/Localization.h"
#include "ui/JoySystem.h"
#include "ui/popups/Popup_ConfirmBox.h"

namespace DogTraining {

const Named<DogTrainingGameplayState, GameplayState> named("DogTrainingGameplayState");

bool DogTrainingGameplayState::Setup(DogTrainingEventController& newSchool, BoardConfig& board, int levelIndex) {
    school = newSchool;
    return GameplayState::Setup(board, levelIndex);
}

void DogTrainingGameplayState::GoBack() { school->EnterLobby(); }

void DogTrainingGameplayState::OnWinBegun(int leastScore) {
    leastCoins = leastScore;
    Profile().AddLifeCount(1);
    Profile().ChangeCoin(leastCoins, "win");
}

void DogTrainingGameplayState::OnWon(int score) {
    // With a least score of 50 and a final one of 80, 50 coins came before and 30 follow now. An
    // equal or lower score adds nothing.
    if (score > leastCoins) Profile().ChangeCoin(score - leastCoins, "win");
    ServiceLocator::Find<JoySystem>().SetPlayerJoy(true);
}

void DogTrainingGameplayState::OnLost() { ServiceLocator::Find<JoySystem>().SetPlayerJoy(false); }

// Before the player pays for more moves, he should know that this win would not bring him closer to a prize any more.
Ptr<Popup_GameOver> DogTrainingGameplayState::OpenGameOverPopup() {
    const Ptr<Popup_GameOver> popup = EventLevel::OpenGameOverPopup();
    const DogTrainingStagesHandler& stages = school->Stages();
    // Counts the win that more moves could still bring. With 3 wins needed and 2 at stake, 2 + 1
    // passes the stage, so nothing is said even after the end of the event.
    const bool wouldPass = stages.WinsAtStake() + 1 >= stages.Active().config.neededWinsCount;
    if (school->Data().IsOver() && !wouldPass) Popup_ConfirmBox::Tell(Localized("DogTraining/Over"));
    return popup;
}

void DogTrainingGameplayState::OpenWinPopup(int score, Delegate<> onLeft) {
    OpenPopupWin("liveops/dogtraining/Popup_Win", score, std::move(onLeft));
}

}  // namespace DogTraining
