/*
 * Ties one run of the event together: stored progress, choice of boards, lobby screen, and the
 * intro and button of the main menu. The button is given EnterLobby to call, and the lobby screen
 * is given SetUpLobby and OnLobbySeen. The progress in DogTrainingStagesHandler is shared:
 * analytics, reward loss warning and button all refer to the same object. Members are built in the
 * order of their declaration, so that order matters here.
 */
#pragma once

#include "board/view/analytics/LevelEntriesAnalyticsHandler.h"
#include "board/view/screen/RewardLossWarning.h"
#include "liveops/core/LiveEvent.h"
#include "liveops/events/common/EventButton.h"
#include "liveops/events/common/EventScreen.h"
#include "liveops/events/common/Intro.h"
#include "liveops/events/dogtraining/DogTrainingLevelSelector.h"
#include "liveops/events/dogtraining/DogTrainingStagesHandler.h"
#include "ui/menu/MainMenuTasksPriorities.h"
#include "ui/tutorial/ExternalTutorialManager.h"

namespace DogTraining {

class DogTrainingGameplayState;
class State_DogTrainingLobby;

// Reports the school's levels under the stage in which they began. The stage has to be remembered, because a win may
// complete it before the level is reported.
class DogTrainingSpecificLevelEntriesAnalyticsHandler : public SpecificLevelEntriesAnalyticsHandler {
  public:
    explicit DogTrainingSpecificLevelEntriesAnalyticsHandler(const DogTrainingStagesHandler& stages) : stages(stages) {}

  private:
    std::string GetSpecificCategoryName() const override;
    bool ShouldSendEvent() const override;
    // Takes the index before the level can change it: if stage 0 needs 3 wins, the third one moves
    // ActiveIndex() on to 1, but this still holds 0.
    void OnLevelStarted() { stage = stages.ActiveIndex(); }

    const DogTrainingStagesHandler& stages;
    // Read while the handler is being built, so the reference above has to be declared first.
    int stage = stages.ActiveIndex();
    Hears<LevelStartedEvent> levelStarted{*this, &DogTrainingSpecificLevelEntriesAnalyticsHandler::OnLevelStarted};
};

// A dog goes through the stages of a school. Each stage takes some wins in a row, on boards that the player already
// knows. He gets its reward when he comes back to the lobby.
class DogTrainingEventController : public Living {
    using School = DogTrainingEventController;

  public:
    explicit DogTrainingEventController(const DogTrainingEventMetaData& data);
    static Standing StandingOf(const DogTrainingEventMetaData& data);

    const DogTrainingEventMetaData& Data() const { return data; }
    const DogTrainingStagesHandler& Stages() const { return stages; }
    const PersistentBool& IsIntroShown() const { return isIntroShown; }
    // False as soon as the last stage is passed, even if its reward has not been claimed yet.
    bool CanPlay() const { return !stages.AreAllPassed() && !data.IsOver(); }

    void EnterLobby();
    void OpenLevelInfo(Delegate<> onPurchase);
    void OpenFinalPrizes();

  private:
    void Introduce(MenuTurn turn);
    void ReportProgress() const;
    void SetUpLobby(State_DogTrainingLobby& opened);
    void OnLobbySeen();
    void GiveReward(int stage);
    void ShowNextStage();
    Ptr<BoardConfig> CurrentBoard() const;
    void EnterGameplayState();
    bool SetUpLevel(DogTrainingGameplayState& level);

    // Kept as a reference, so the data has to outlive the controller.
    const DogTrainingEventMetaData& data;
    const std::string key;
    // The intro below uses the same stored name for its Often::Once, so both have to change
    // together.
    const PersistentBool isIntroShown{key + "_Is_Intro_Shown"};
    const DogTrainingLevelSelector levels;
    // Has to stay above levelAnalytics, warning and button. They are initialised with it, and as
    // members are destroyed in reverse order, it also outlives them.
    DogTrainingStagesHandler stages;
    DogTrainingSpecificLevelEntriesAnalyticsHandler levelAnalytics{stages};
    ExternalTutorialManager tutorial;

    RewardLossWarning warning{{.priority = RewardLossWarningsPriorities::DogTraining,
                               .atStake = {stages, &DogTrainingStagesHandler::WinsAtStake},
                               .look = "liveops/dogtraining/RewardLoss",
                               .reportedAs = "DogTraining"}};
    EventScreen<State_DogTrainingLobby> lobby{
        "liveops/dogtraining/State_DogTrainingLobby", {*this, &School::SetUpLobby}, {*this, &School::OnLobbySeen}};
    Intro intro{
        MainMenuTasksPriorities::DogTrainingIntro, Often::Once(key + "_Is_Intro_Shown"), {*this, &School::Introduce}};
    EventButton button{MainMenuButtonsSettings::DogTraining,
                       "liveops/dogtraining/MainMenuButton",
                       data,
                       {*this, &School::EnterLobby},
                       {stages, &DogTrainingStagesHandler::IsRewardWaiting}};
};

}  // namespace DogTraining
