#pragma once

#include "board/view/hud/GoalsPresentationController.h"
#include "board/view/hud/RainbowGeneratorPresenter.h"
#include "board/view/hud/StopConditionPresenters.h"

// Everything that the player reads beside the board: the level, its goals, the moves that are left, the rainbow meter.
class LevelStatePresentationController : public Base {
  public:
    void Setup(GameplayController& gameplayController, int levelIndex);
    // Shrinks what stands beside a board of that width, if the screen is too narrow.
    void MakeRoomFor(float boardWidth);
    float SideScale() const { return sideScale; }
    Node& RightSide() const { return *rightSide; }

    GoalsPresentationController& Goals() const { return *goalsPresentationController; }
    StoppingConditionPresentationController& StoppingCondition() const {
        return *stoppingConditionPresentationController;
    }

    void Describe(Fields& field) override;

  private:
    Ref<GoalsPresentationController> goalsPresentationController;
    Ref<StoppingConditionPresentationController> stoppingConditionPresentationController;
    Ref<RainbowGeneratorPresenter> rainbowGeneratorPresenter;
    Ref<TextAdapter> levelIndexText;
    Ref<Node> rightSide;
    std::vector<Ref<Node>> sides;
    float sideScale = 1;
};
