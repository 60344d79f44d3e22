#pragma once

#include "board/model/DifficultyLevel.h"
#include "foundation/base/EventManager.h"
#include "runtime/interface/Image.h"
#include "shell/framework/GameState.h"
#include "ui/TextAdapter.h"
#include "ui/level/BoosterSelector.h"
#include "ui/level/GoalTypeMoldeDatabase.h"
#include "ui/level/HookContainer.h"

class BoardConfig;

// A goal, and how much of it the level asks for.
class LevelInfoGoalContainer : public Base {
  public:
    void Setup(Ptr<Node> goalMolde, int goalAmount);  // a goal without a picture shows only its amount
    void Describe(Fields& field) override;

  private:
    Ref<TextAdapter> amountText;
};

// What awaits the player in a level, and the boosters to take along.
class Popup_LevelInfo : public GameState {
  public:
    // A negative index stands for a level outside the campaign.
    virtual void Setup(const BoardConfig& boardConfig, int levelIndex, Delegate<> newOnPurchaseFinish,
                       Delegate<> newOnPlay);

    void OnPlayClick();
    void UpdateGui();
    void Back() override;

    // Features hang their badges here when they hear of PopupLevelInfoOpenedEvent.
    HookContainer& GetHookContainer() const { return *hookContainer; }
    HookContainer& LeftHookContainer() const { return *leftSideHookContainer; }

    ScreenPlace ReportedAs() const override;
    void Describe(Fields& field) override;

  private:
    struct DifficultyChangesEntry {
        DifficultyLevel difficultyLevel = DifficultyLevel::Normal;
        std::string sprite;
        Color frameColor;
        void Describe(Fields& field);
    };
    void ShowDifficulty(DifficultyLevel difficulty);
    void ShowGoals(const BoardConfig& boardConfig);

    Ref<HookContainer> hookContainer;
    Ref<HookContainer> leftSideHookContainer;
    Ref<Image> backGroundImage;
    Ref<Image> frameImage;
    Ref<TextAdapter> levelLabelText;
    std::vector<Ref<BoosterSelector>> boosterSelectors;
    Ref<Node> goalsContainer;
    Ref<LevelInfoGoalContainer> levelInfoGoalContainerMolde;
    Ref<GoalTypeMoldeDatabase> goalTypeMoldeDatabase;
    std::vector<DifficultyChangesEntry> difficultyChanges;
    Delegate<> onPurchaseFinish;
    Delegate<> onPlay;
    double playableFrom = 0;  // before that a tutorial opens, which would be lost if the player won the level
};

// The same for a level that can be played as a challenge. It also shows what there is to win.
class Popup_LevelInfo_ChallengeLevel : public Popup_LevelInfo {
  public:
    void Setup(const BoardConfig& boardConfig, int levelIndex, Delegate<> newOnPurchaseFinish,
               Delegate<> newOnPlay) override;
    void TryStartTutorial();

    void Describe(Fields& field) override;

  private:
    std::string infinityTimeUnit;  // terms
    std::string coinCountUnit;
    Ref<TextAdapter> ChallengeLevelInfinityLifeTimeText;
    Ref<TextAdapter> ChallengeLevelCoinCountText;
    Ref<TextAdapter> ChallengeLevelInfinityBombTimeText;
};

struct PopupLevelInfoOpenedEvent : GameEvent {
    explicit PopupLevelInfoOpenedEvent(Popup_LevelInfo& levelInfoPopup) : levelInfoPopup(levelInfoPopup) {}

    Popup_LevelInfo& levelInfoPopup;
};
