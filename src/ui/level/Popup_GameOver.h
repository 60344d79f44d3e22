#pragma once

#include "board/engine/LevelContinuingSystem.h"
#include "board/engine/StopConditinon.h"
#include "kit/Delegate.h"
#include "shell/framework/GameState.h"
#include "ui/TextAdapter.h"
#include "ui/level/OfferHolders.h"

class GameplayController;
class Popup_GameOver;

struct GameOverPopupGeneralDefinitions {
    GameplayController& gameplayController;
    LevelContinuingStage ContinuingData;
    Ptr<StopConditinon> StopCondition;  // what ended the level
    int CurrentLife = 0;
};
struct GameOverPopupResumeCallbackDefinitions {  // called with the popup that was used
    Delegate<Popup_GameOver&> OnResume;
    Delegate<Popup_GameOver&> OnVideoResume;
};
struct GameOverPopupGaveUpCallbackDefinitions {
    Delegate<> OnExit;
    Delegate<> OnReplay;
};

// Shows what it costs to continue a level, and what the player gets.
class LevelContinuingDataPreseneter : public Base {
  public:
    void Setup(const LevelContinuingStage& stage);
    void Describe(Fields& field) override;

  private:
    struct BoosterPresentationData {
        std::string booster;  // the full name of a kind of tile
        Ref<Node> targetObject;
        void Describe(Fields& field);
    };

    Ref<TextAdapter> resumeCostText;
    Ref<TextAdapter> additionalMovesText;
    Ref<Node> boostersContainer;
    std::vector<BoosterPresentationData> boosterPresentationsData;
};

// A lost level can be continued, replayed or left. The code that opens the popup carries out what the player chooses.
class Popup_GameOver : public GameState {
  public:
    virtual void Setup(const GameOverPopupGeneralDefinitions& general, GameOverPopupResumeCallbackDefinitions resume,
                       GameOverPopupGaveUpCallbackDefinitions gaveUp);

    void OnResumeClick();
    void OnVideoResumeClick();
    void OnExitClick();
    void OnRetryButtonClick();
    void OnPreviewButtonClick();  // shows the board behind the popup
    void OnReturnButtonClick();
    void StepAsideFor(GameState& popup);  // hides this popup until the other one is closed
    void Back() override {}

    ScreenPlace ReportedAs() const override { return {.port = {"Lose", ""}}; }
    void Describe(Fields& field) override;

  private:
    void OfferVideo();
    void SetActiveLosePopup(bool active);

    Ref<LocalText> loseMessageText;
    Ref<Node> previewButton;
    Ref<Node> returnButton;
    Ref<Node> retrySectionSceneNode;
    Ref<Node> popupContainer;
    Ref<Node> spaceBar;
    Ref<LevelContinuingDataPreseneter> levelContinuingDataPreseneter;
    Ref<ParrotAdvertisementHolder> parrotAdvertisementHolder;

    Ref<GameplayController> gameplayController;
    GameOverPopupResumeCallbackDefinitions resumeCallbackDefinitions;
    GameOverPopupGaveUpCallbackDefinitions gaveUpCallbackDefinitions;
};

// The server's block gameOverServerConfigData: whether the lost board can be looked at once more.
struct GameOverServerConfig {
    bool isBoardPreviewActivate = false;

    void Describe(Fields& field);
};
struct GameOverBoardPreviewClickedEvent : GameEvent {};
