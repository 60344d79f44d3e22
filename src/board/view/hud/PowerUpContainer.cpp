/*
 * Connects the power-up buttons below its node to one shared input handler and keeps what they
 * show up to date. When a power-up has taken effect, DecrementPowerUpCountFor takes it from the
 * player and refreshes the buttons.
 */
#include "board/view/hud/PowerUpContainer.h"

#include "economy/Events.h"
#include "economy/GameProfiler.h"
#include "economy/LevelSessionProfiler.h"
#include "economy/RewardConversionUtility.h"
#include "kit/Type.h"
#include "kit/ValueType.h"

const Named<PowerUpContainer, Base> named("Zoror3.Presentation.Gameplay.PowerUpContainer");

void PowerUpContainer::Setup(GameplayController& gameplayController) {
    inputController->Setup(gameplayController);
    powerUpActivators = GetNode().FindAll<PowerUpActivator>();
    for (const Ref<PowerUpActivator>& activator : powerUpActivators)
        activator->Setup(*inputController, gameplayController);
}

void PowerUpContainer::DecrementPowerUpCountFor(PowerUp powerUp) {
    LevelReservedRewardsHandler& reserved = ServiceLocator::Find<LevelSessionProfiler>().PowerUpsReservedRewardsHandler;
    const Type& reward = RewardConversionUtility::GetPowerUpRewardTypeFromPowerUpIndex(powerUp);
    // A reserved reward is used up before the player's own stock, since it is good for this level
    // only. With one reserved and three owned, the first use still leaves three.
    if (reserved.DoesRewardOfTypeExist(reward))
        reserved.ConsumeReservedReward(reward);
    else
        Profile().ChangePowerupCount(powerUp, -1);
    UpdateButtons();
}

void PowerUpContainer::UpdateButtons() {
    for (const Ref<PowerUpActivator>& activator : powerUpActivators) activator->UpdateState();
}

void PowerUpContainer::Describe(Fields& field) {
    Base::Describe(field);
    field("inputController", inputController);
}
