#pragma once

#include <vector>

#include "board/mechanics/MechanicSystem.h"
#include "board/model/kinds/LilyPads.h"

// Buds grow with each hit on their cell, and shrink after moves that left them alone. One that is fully grown stays so.
class LilyPadBudGrowthSystem : public MechanicSystem {
  public:
    explicit LilyPadBudGrowthSystem(GameplayController& gameplayController);

    void Update(float dt) override;

  private:
    bool HasWork() const override { return !lilyPadBuds.empty(); }
    void ProcessGrowth();
    void ProcessShrinking();

    std::vector<Ptr<LilyPadBud>> lilyPadBuds;    // that can still change
    std::vector<Ptr<LilyPadBud>> grownLilyPads;  // in this frame
};
