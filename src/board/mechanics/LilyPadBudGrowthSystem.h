#pragma once

#include <vector>

#include "board/mechanics/MechanicSystem.h"
#include "board/model/kinds/LilyPads.h"

// A bud grows with each hit on its cell, and shrinks after each move that did not hit it. Once it is fully grown, it
// stays that way.
class LilyPadBudGrowthSystem : public MechanicSystem {
  public:
    explicit LilyPadBudGrowthSystem(GameplayController& gameplayController);

    void Update(float dt) override;

  private:
    bool HasWork() const override { return !lilyPadBuds.empty(); }
    void ProcessGrowth();
    void ProcessShrinking();

    std::vector<Ptr<LilyPadBud>> lilyPadBuds;    // those that can still change
    std::vector<Ptr<LilyPadBud>> grownLilyPads;  // in this frame
};
