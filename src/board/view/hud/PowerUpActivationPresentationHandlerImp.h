#pragma once

#include "board/engine/PowerUpActivationSystem.h"
#include "board/view/hud/PowerUpEffects.h"

// Plays each power-up with an effect of its own.
class PowerUpActivationPresentationHandlerImp : public Base, public PowerUpActivationPresentationHandler {
  public:
    void HandleHammer(CellStack& target, Delegate<> onCompleted) override;
    void HandleBroom(Squares horizontals, Squares verticals, Delegate<CellStack&> onCompletedOnStack,
                     Delegate<> onCompleted) override;
    void HandleHand(CellStack& origin, CellStack& destination, Delegate<> onCompleted) override;

    void Describe(Fields& field) override;

  private:
    template <class Effect>
    Effect& Make(const Ref<Effect>& effect) const;

    Ref<HammerPowerUpEffect> hammerPowerUpEffect;
    Ref<BroomPowerUpEffect> broomPowerUpEffect;
    Ref<HandPowerUpEffect> handPowerUpEffect;
    Ref<Node> targetContainer;
    std::string broomSound;  // played here, as they outlast their effects; the hammer's sound is in its clip
    std::string handSound;
};
