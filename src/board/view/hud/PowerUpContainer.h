#pragma once

#include "board/engine/Events.h"
#include "board/view/hud/PowerUpSelectionInputHandler.h"
#include "economy/PowerUp.h"
#include "foundation/base/Hears.h"
#include "foundation/platform/Base.h"

struct UpdateGUIEvent;

// The bar of power-ups. A power-up is taken from the player only when the rules report that it took effect.
class PowerUpContainer : public Base {
  public:
    void Setup(GameplayController& gameplayController);

    void Describe(Fields& field) override;

  private:
    void OnHammerUsed() { DecrementPowerUpCountFor(PowerUp::Hammer); }
    void OnBroomUsed() { DecrementPowerUpCountFor(PowerUp::Broom); }
    void OnHandUsed() { DecrementPowerUpCountFor(PowerUp::Hand); }
    void DecrementPowerUpCountFor(PowerUp powerUp);
    void UpdateButtons();

    Ref<PowerUpSelectionInputHandler> inputController;
    std::vector<Ref<PowerUpActivator>> powerUpActivators;
    Hears<HammerPowerUpActivatedEvent> hammerUsed{*this, &PowerUpContainer::OnHammerUsed};
    Hears<BroomPowerUpActivatedEvent> broomUsed{*this, &PowerUpContainer::OnBroomUsed};
    Hears<HandPowerUpActivatedEvent> handUsed{*this, &PowerUpContainer::OnHandUsed};
    Hears<UpdateGUIEvent> guiUpdated{*this, &PowerUpContainer::UpdateButtons};  // the shop may have sold power-ups
};
