#pragma once

#include "board/view/hud/PowerUpSelectionInputHandler.h"
#include "foundation/base/EventManager.h"
#include "foundation/platform/Base.h"

// The bar of power-ups. What was used is taken from the player when the rules say that it took effect.
class PowerUpContainer : public Base, public EventListener {
  public:
    void Setup(GameplayController& gameplayController);
    void OnEvent(const GameEvent& event, Ptr<Living> sender) override;

    void Describe(Fields& field) override;

  protected:
    void OnDestroyed() override;

  private:
    void DecrementPowerUpCountFor(int index);

    Ref<PowerUpSelectionInputHandler> inputController;
    std::vector<Ref<PowerUpActivator>> powerUpActivators;
};
