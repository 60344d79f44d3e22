#pragma once

#include <optional>
#include <vector>

#include "board/engine/HitHandler.h"
#include "board/engine/Records.h"

class Rope;

// Hits the ropes on the edges of squares whose floor is hit. An explosion only hits ropes within its effect distance.
class RopeHitGenerator : public HitHandler<ExplosionActivationData> {
  public:
    explicit RopeHitGenerator(GameplayController& gameplayController);

    void GenerateHits(HitGenerationSystem& hits) override;  // of explosions
    void HitRopesAround(const CellStack& cellStack, HitGenerationSystem& hits, std::optional<float> delay);
    void OnHitGroupBegan() { processedRopes.clear(); }

  private:
    template <class Action>
    void ForEachRopeAround(const CellStack& center, Action action) const;
    void HitOnce(Rope& rope, HitGenerationSystem& hits, std::optional<float> delay);

    const CellStackBoard& cellStackBoard;
    std::vector<const Rope*> processedRopes;
};
