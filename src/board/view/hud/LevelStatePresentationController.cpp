/*
 * Passes the gameplay controller on to the goals, the stopping condition and the rainbow meter,
 * and fits the nodes beside the board into the width that it leaves free.
 */
#include "board/view/hud/LevelStatePresentationController.h"

#include <algorithm>

#include "kit/Type.h"
#include "kit/ValueType.h"

const Named<LevelStatePresentationController, Base> named(
    "Zoror3.Presentation.Gameplay.LevelStatePresentationController");

void LevelStatePresentationController::Setup(GameplayController& gameplayController, int levelIndex) {
    // The index counts from zero, the player from one: index 0 is shown as 1.
    levelIndexText->SetText(std::to_string(levelIndex + 1));
    goalsPresentationController->Setup(gameplayController);
    stoppingConditionPresentationController->Setup(gameplayController);
    rainbowGeneratorPresenter->Setup(gameplayController);
}

void LevelStatePresentationController::MakeRoomFor(float boardWidth) {
    constexpr float SideWidth = 168;
    // Each side gets half of the free width. With a node 1000 wide and a board of 748, that is
    // 126, and 126 / 168 gives a scale of 0.75. The limit of 1 keeps the sides from growing beyond
    // their full size on a wide screen.
    sideScale = std::min((GetNode().Size().x - boardWidth) / 2 / SideWidth, 1.f);
    for (const Ref<Node>& side : sides) side->SetScale(sideScale);
}

void LevelStatePresentationController::Describe(Fields& field) {
    Base::Describe(field);
    field("goalsPresentationController", goalsPresentationController);
    field("stoppingConditionPresentationController", stoppingConditionPresentationController);
    field("rainbowGeneratorPresenter", rainbowGeneratorPresenter);
    field("levelIndexText", levelIndexText);
    field("rightSide", rightSide);
    field("sides", sides);
}
