#pragma once

#include "liveops/events/common/LobbyHud.h"
#include "liveops/events/dogtraining/DogTrainingPopups.h"
#include "liveops/events/dogtraining/lobby/DogTrainingLobbyAllStagesPresenter.h"

namespace DogTraining {

class DogTrainingEventController;

// The school's lobby: its stages, the dog on one of them, and the button for the next level.
class State_DogTrainingLobby : public GameState {
  public:
    void Setup(DogTrainingEventController& newSchool);  // right after it was opened
    void GoToActiveStage();                             // from the one whose reward was handed over

    void OnPrizesClick();
    void OnLevelInfoClick();
    void Back() override;  // to the map

    ScreenPlace ReportedAs() const override {
        return {.port = {"DogTraining"}, .inShop = "DogTraining_Default_", .levelType = "DogTraining"};
    }
    void Describe(Fields& field) override;

  private:
    void Show(int stage);
    void ShowPlayButton();
    void OnTimeOver();

    Ptr<DogTrainingEventController> school;
    Ref<LobbyHud> lobbyHud;
    Ref<Node> prizesButton;
    Ref<Node> levelInfoButton;
    Ref<TextAdapter> selectedLevelIndexText;
    Ref<RemainedTimePresenter> stageRemainedTimePresenter;
    Ref<DogTrainingRewardPresenter> stageRewardsPresenter;
    Ref<DogTrainingLobbyAllStagesPresenter> allStagesPresenter;
};

}  // namespace DogTraining
