/*
 * Runs the lobby screen of the dog event. Setup has to come first, as it stores the controller
 * that all the later steps read from, and it starts the countdown that switches the play button.
 * One stage is shown at a time with its rewards, and the dog stands on it. Once a waiting reward
 * was handed over, GoToActiveStage moves the view and the dog on to the stage that is now active.
 */
#include "liveops/events/dogtraining/lobby/State_DogTrainingLobby.h"

#include "kit/Type.h"
#include "kit/ValueType.h"
#include "liveops/events/dogtraining/DogTrainingEventController.h"
#include "shell/framework/Localization.h"
#include "ui/popups/Popup_ConfirmBox.h"
#include "ui/transitions/GameTransitionManager.h"

namespace DogTraining {

const Named<State_DogTrainingLobby, GameState> named("State_DogTrainingLobby");

void State_DogTrainingLobby::Setup(DogTrainingEventController& newSchool) {
    school = newSchool;
    const DogTrainingStagesHandler& stages = school->Stages();
    allStagesPresenter->Setup(stages);
    prizesButton->SetActive(!stages.AreAllPassed());
    ShowPlayButton();
    // Both handlers are in place before the timer starts, so that nothing it reports from then on
    // is missed.
    stageRemainedTimePresenter->OnTimerFinished = {*this, &State_DogTrainingLobby::OnTimeOver};
    stageRemainedTimePresenter->OnTimerResumed = {*this, &State_DogTrainingLobby::ShowPlayButton};
    stageRemainedTimePresenter->StartTimer({school->Data(), &BrisquelEventMetaData::GetRemainedTime});
    // While a reward waits, the lobby stays on the stage that earned it. With stage 2 passed and 3
    // active, it opens on 2, and GoToActiveStage later lets the dog jump from 2 to 3.
    const int shown = stages.IsRewardWaiting() ? stages.LastPassedIndex() : stages.ActiveIndex();
    Show(shown);
    allStagesPresenter->PlaceDogOn(shown);
}

void State_DogTrainingLobby::ShowPlayButton() { levelInfoButton->SetActive(school->CanPlay()); }

// If the player is just starting a level, or has come back after the end, he is told elsewhere.
void State_DogTrainingLobby::OnTimeOver() {
    // Has to be read before the button is hidden, because its state tells whether the player could
    // still start a level.
    const bool couldPlay = levelInfoButton->IsActive();
    levelInfoButton->SetActive(false);
    if (couldPlay && !GameManager::Instance()->CurrentPopup()) Popup_ConfirmBox::Tell(Localized("DogTraining/Over"));
}

void State_DogTrainingLobby::Show(int stage) {
    allStagesPresenter->PresentStages(stage);
    stageRewardsPresenter->Setup(school->Data().stagesConfigs[stage].Rewards());
    // Counts from 1 and follows the active stage, even if a passed one is shown: after 2 wins
    // there, the text is 3.
    selectedLevelIndexText->SetText(std::to_string(school->Stages().Active().WinsCount() + 1));
}

void State_DogTrainingLobby::GoToActiveStage() {
    const DogTrainingStagesHandler& stages = school->Stages();
    Show(stages.ActiveIndex());
    allStagesPresenter->PlayDogJumpAnimation(stages.LastPassedIndex(), stages.ActiveIndex());
}

void State_DogTrainingLobby::OnPrizesClick() { school->OpenFinalPrizes(); }

void State_DogTrainingLobby::OnLevelInfoClick() {
    // Without a life, the click goes to the life display instead, and the level info stays closed.
    if (!lobbyHud->HasLife()) return lobbyHud->OnLifeClick();
    school->OpenLevelInfo({*lobbyHud, &LobbyHud::ShowAmounts});
}

void State_DogTrainingLobby::Back() { Transitions().GoToLastMap<DarkInTransitionEffect>(); }

void State_DogTrainingLobby::Describe(Fields& field) {
    GameState::Describe(field);
    field("lobbyHud", lobbyHud);
    field("prizesButton", prizesButton);
    field("levelInfoButton", levelInfoButton);
    field("selectedLevelIndexText", selectedLevelIndexText);
    field("stageRemainedTimePresenter", stageRemainedTimePresenter);
    field("stageRewardsPresenter", stageRewardsPresenter);
    field("allStagesPresenter", allStagesPresenter);
    field.Call("OnPrizesClick", &State_DogTrainingLobby::OnPrizesClick);
    field.Call("OnLevelInfoClick", &State_DogTrainingLobby::OnLevelInfoClick);
}

}  // namespace DogTraining
