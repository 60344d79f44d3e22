/*
 * Shares the gathering of neighbouring squares between matches and rainbows. Both handlers read
 * their frame record through HitHandler and inherit the helper privately, so its methods stay out
 * of their interface. Gathering calls must be followed by HitGathered, which makes the hits and
 * empties the set.
 */
#pragma once

#include "board/engine/HitHandler.h"
#include "board/engine/Records.h"

// Side hits on the neighbours of what was hit directly.
class SideHitHandler {
  protected:
    explicit SideHitHandler(GameplayController& gameplayController)
        : cellStackBoard(gameplayController.GetGameBoard().GetCellStackBoard()) {}

    void GatherSidesOf(const TileStack& tileStack);  // does nothing if the top tile suppresses side hits
    void GatherSidesOf(const CellStack& cellStack);
    void HitGathered(HitGenerationSystem& hits, HitCause hitCause);

  private:
    const CellStackBoard& cellStackBoard;
    // A set, so that a square beside several hit stacks is hit once per group. It is empty again
    // between two groups.
    OrderedSet<Ptr<CellStack>> sideCellStacks;
};

class MatchSideHitHandler : public HitHandler<CreatedMatchesData>, SideHitHandler {
  public:
    explicit MatchSideHitHandler(GameplayController& gameplayController)
        : HitHandler(gameplayController), SideHitHandler(gameplayController) {}
    void GenerateHits(HitGenerationSystem& hits) override;
};

class RainbowSideHitHandler : public HitHandler<RainbowActivationData>, SideHitHandler {
  public:
    explicit RainbowSideHitHandler(GameplayController& gameplayController)
        : HitHandler(gameplayController), SideHitHandler(gameplayController) {}
    void GenerateHits(HitGenerationSystem& hits) override;
};
