#pragma once

#include "board/engine/TileSourceSystem.h"
#include "board/mechanics/MechanicSystem.h"
#include "board/model/TileColor.h"
#include "board/model/kinds/Countdowns.h"
#include "kit/Ordered.h"

// When an eight ball is hit, replaces it with one of another colour, which only needs the hits that are left.
class EightBallSystem : public MechanicSystem {
  public:
    explicit EightBallSystem(GameplayController& gameplayController);

    // Balls never change to a colour whose chance is 0.
    void Setup(const OrderedMap<TileColor, float>& newColorChances) { colorChances = newColorChances; }
    void Start() override { tileSourceSystem = gameplayController.GetSystem<TileSourceSystem>(); }
    void Update(float dt) override;

  private:
    bool HasWork() const override { return true; }  // eight balls may come during the level
    void Recolor(EightBall& ball);
    TileColor ChooseColorBut(TileColor currentColor) const;

    OrderedMap<TileColor, float> colorChances;
    Ptr<TileSourceSystem> tileSourceSystem;
};
