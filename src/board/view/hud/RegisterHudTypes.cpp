#include "board/view/hud/RegisterHudTypes.h"

#include "board/view/hud/ExtraMoveFlowEffect.h"
#include "board/view/hud/GainedCoinsPresentationController.h"
#include "board/view/hud/LevelStatePresentationController.h"
#include "kit/Type.h"
#include "kit/ValueType.h"

void RegisterHudTypes(Types& types) {
    types.Add<LevelStatePresentationController, Base>("Zoror3.Presentation.Gameplay.LevelStatePresentationController");
    types.Add<GoalsPresentationController, Base>("Zoror3.Presentation.Gameplay.GoalsPresentationController");
    Reactions::Add("OnDisappearCompleted", &GoalsPresentationController::OnDisappearCompleted);
    types.Add<GoalPresenter, Base>("Zoror3.Presentation.Gameplay.GoalPresenter");
    types.Add<GainedCoinsPresentationController, Base>(
        "Zoror3.Presentation.Gameplay.GainedCoinsPresentationController");
    Reactions::Add("AppearingCompleted", &GainedCoinsPresentationController::AppearingCompleted);
    types.Add<StoppingConditionPresentationController, Base>(
        "Zoror3.Presentation.Gameplay.StoppingConditionPresentationController");
    types.Add<MovementStopConditionPresenter, Base>("Zoror3.Presentation.Gameplay.MovementStopConditionPresenter");
    types.Add<TimeStopConditionPresenter, Base>("Zoror3.Presentation.Gameplay.TimeStopConditionPresenter");
    types.Add<ExtraMoveFlowEffect, Base>("Zoror3.Presentation.Gameplay.ExtraMoveFlowEffect");
    types.Add<RainbowGeneratorPresenter, Base>("Zoror3.Presentation.Gameplay.RainbowGeneratorPresenter");
}
