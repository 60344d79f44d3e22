#pragma once

#include <optional>
#include <vector>

#include "board/model/GameBoard.h"

struct ExplosionActivationData;
class HitGenerationSystem;
class Rope;
struct SingleExplosionHitData;

// Hits the ropes on the edges of squares whose floor is hit. Explosions reach only those within their distance.
class RopeHitGenerator {
  public:
    RopeHitGenerator(HitGenerationSystem& hits, const CellStackBoard& cellStackBoard)
        : hits(hits), cellStackBoard(cellStackBoard) {}

    void BeginHitGroup() { processedRopes.clear(); }
    void HitRopesAround(const CellStack& cellStack, std::optional<float> delay);
    void HitRopesReachedBy(const SingleExplosionHitData& explosion);

  private:
    template <class Action>
    void ForEachRopeAround(const CellStack& center, Action action) const;
    void HitOnce(Rope& rope, std::optional<float> delay);

    HitGenerationSystem& hits;
    const CellStackBoard& cellStackBoard;
    std::vector<const Rope*> processedRopes;
};
