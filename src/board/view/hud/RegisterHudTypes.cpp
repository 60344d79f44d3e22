/*
 * Fills a type registry with the components of the level's HUD, each under a fixed text name and
 * with the base class it extends. RegisterHudTypes is the entry point: it runs three local helpers
 * for counters, rainbows and power-ups, then adds the remaining handlers itself. Some methods also
 * go into Reactions under a short name, so that they can be found by text instead of by a C++
 * call. The text names are separate from the C++ identifiers, so renaming a class or method leaves
 * its entry as it is.
 */
#include "board/view/hud/RegisterHudTypes.h"

#include "board/view/hud/BoardShufflingPresentationHandlerImp.h"
#include "board/view/hud/DefaultTilePlacingPresentationHandler.h"
#include "board/view/hud/ExtraMoveFlowEffect.h"
#include "board/view/hud/GainedCoinsPresentationController.h"
#include "board/view/hud/GoalTargetGatheringPresentationHandlerImp.h"
#include "board/view/hud/HintingPresentationPort.h"
#include "board/view/hud/LevelStatePresentationController.h"
#include "board/view/hud/PowerUpActivationPresentationHandlerImp.h"
#include "board/view/hud/PowerUpContainer.h"
#include "board/view/hud/RainbowPresentationHandler.h"
#include "board/view/hud/VacuumCleanerTargetGatheringPresentationHandlerImp.h"
#include "kit/Type.h"
#include "kit/ValueType.h"

namespace {

void RegisterCounters(Types& types) {
    types.Add<LevelStatePresentationController, Base>("Zoror3.Presentation.Gameplay.LevelStatePresentationController");
    types.Add<GoalsPresentationController, Base>("Zoror3.Presentation.Gameplay.GoalsPresentationController");
    // The key carries the method name alone; the class comes from the member pointer.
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

// The registry knows these three as direct children of Base, so none of them depends on another
// being added first.
void RegisterRainbows(Types& types) {
    types.Add<RainbowPresentationHandler, Base>("Zoror3.Presentation.Gameplay.RainbowPresentationHandler");
    types.Add<RainbowExplosionComboPresenter, Base>("Zoror3.Presentation.Gameplay.RainbowExplosionComboPresenter");
    types.Add<RainbowTargetActivationEffect, Base>("Zoror3.Presentation.Gameplay.RainbowTargetActivationEffect");
}

// PowerUpActivator is added ahead of the hammer, broom and hand activators, which name it as their
// base. Keep that order, so that a base is known before the types that build on it.
void RegisterPowerUps(Types& types) {
    types.Add<PowerUpContainer, Base>("Zoror3.Presentation.Gameplay.PowerUpContainer");
    types.Add<PowerUpSelectionInputHandler, Base>("Zoror3.Presentation.Gameplay.PowerUpSelectionInputHandler");
    types.Add<PowerUpActivator, Base>("Zoror3.Presentation.Gameplay.PowerUpActivator");
    types.Add<HammerPowerUpActivator, PowerUpActivator>("Zoror3.Presentation.Gameplay.HammerPowerUpActivator");
    types.Add<BroomPowerUpActivator, PowerUpActivator>("Zoror3.Presentation.Gameplay.BroomPowerUpActivator");
    types.Add<HandPowerUpActivator, PowerUpActivator>("Zoror3.Presentation.Gameplay.HandPowerUpActivator");
    // One entry on the base serves the three derived activators too: a pointer to a base member
    // can be called on a derived object, and reaches the override if the method is virtual.
    Reactions::Add("TryUse", &PowerUpActivator::TryUse);
    types.Add<PowerUpActivationPresentationHandlerImp, Base>(
        "Zoror3.Presentation.Gameplay.PowerUpActivationPresentationHandlerImp");
    types.Add<HammerPowerUpEffect, Base>("Zoror3.Presentation.Gameplay.HammerPowerUpEffect");
    Reactions::Add("Hit", &HammerPowerUpEffect::Hit);
    // The key repeats the method's spelling letter for letter. Changing the text here would break
    // the match with whatever looks it up by this name.
    Reactions::Add("Destory", &HammerPowerUpEffect::Destory);
    types.Add<BroomPowerUpEffect, Base>("Zoror3.Presentation.Gameplay.BroomPowerUpEffect");
    types.Add<HandPowerUpEffect, Base>("Zoror3.Presentation.Gameplay.HandPowerUpEffect");
}

}  // namespace

void RegisterHudTypes(Types& types) {
    RegisterCounters(types);
    RegisterRainbows(types);
    RegisterPowerUps(types);
    types.Add<HintingPresentationPort, Base>("Zoror3.Presentation.Gameplay.HintingPresentationPort");
    types.Add<GoalTargetGatheringPresentationHandlerImp, Base>(
        "Zoror3.Presentation.Gameplay.GoalTargetGatheringPresentationHandlerImp");
    types.Add<VacuumCleanerTargetGatheringPresentationHandlerImp, Base>(
        "Zoror3.Presentation.Gameplay.VacuumCleanerTargetGatheringPresentationHandlerImp");
    // This name and the next contain the extra segment LogicPresentationHandlers, unlike the
    // others here. It is part of the key, so don't drop it for uniformity.
    types.Add<BoardShufflingPresentationHandlerImp, Base>(
        "Zoror3.Presentation.Gameplay.LogicPresentationHandlers.BoardShufflingPresentationHandlerImp");
    types.Add<DefaultTilePlacingPresentationHandler, Base>(
        "Zoror3.Presentation.Gameplay.LogicPresentationHandlers.DefaultTilePlacingPresentationHandler");
}
