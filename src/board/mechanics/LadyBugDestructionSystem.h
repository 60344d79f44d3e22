#pragma once

#include <vector>

#include "board/mechanics/MechanicSystem.h"

class LadyBugGenerationSystem;

// Collects the ladybugs that come to a sink.
class LadyBugDestructionSystem : public MechanicSystem {
  public:
    explicit LadyBugDestructionSystem(GameplayController& gameplayController);

    void Start() override;
    void Update(float dt) override;

  private:
    bool HasWork() const override;

    std::vector<Ptr<CellStack>> sinkCellStacks;
    Ptr<LadyBugGenerationSystem> ladyBugGenerationSystem;
    std::uint32_t seenRevision = 0;  // the board's; no ladybug can reach a sink while it does not change
};
