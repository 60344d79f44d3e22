#pragma once

#include "board/engine/TileSourceSystem.h"
#include "board/mechanics/MechanicSystem.h"
#include "board/model/TileColor.h"
#include "board/model/kinds/Countdowns.h"
#include "kit/Ordered.h"

// Puts a ball of another colour, which wants the hits that are left, in the place of one that was hit.
class EightBallSystem : public MechanicSystem {
  public:
    explicit EightBallSystem(GameplayController& gameplayController);

    // Balls do not take a colour whose chance is 0.
    void Setup(const OrderedMap<TileColor, float>& newColorChances) { colorChances = newColorChances; }
    void Start() override { tileSourceSystem = gameplayController.GetSystem<TileSourceSystem>(); }
    void Update(float dt) override;

  private:
    bool HasWork() const override { return true; }  // they may come during the level
    void Turn(EightBall& ball);
    TileColor ChooseColorBut(TileColor currentColor) const;

    OrderedMap<TileColor, float> colorChances;
    Ptr<TileSourceSystem> tileSourceSystem;
};
