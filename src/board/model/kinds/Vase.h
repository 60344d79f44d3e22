#pragma once

#include <vector>

#include "board/model/CompositeTile.h"
#include "board/model/components/Goals.h"
#include "board/model/components/MatchingProperties.h"

class VaseFlower : public Tile, public DestructionBasedGoalObject {
  public:
    explicit VaseFlower(TileColor color) : Color(color), colorComponent(color) { AddComponent(colorComponent); }

    const TileColor Color;

  private:
    TileColorComponent colorComponent;
};

// Gives its flowers one after the other, each for a match of that flower's colour beside the vase. Its mechanic takes
// them out.
class Vase : public CompositeTile {
  public:
    Vase(Size size, const std::vector<TileColor>& flowerColors);

    bool IsEmpty() const { return consumed == flowers.size(); }
    int RemainingFlowersCount() const { return static_cast<int>(flowers.size() - consumed); }
    std::vector<TileColor> GetFlowers() const;  // the next one first
    // Null if no flower is left. Taking the last flower destroys the vase.
    Ptr<VaseFlower> TryConsumeCurrentFlower();

  protected:
    bool InteralDoesAcceptSideHit(HitCause hitCause) const override;
    void InternalHit(HitType, HitCause) override {}

  private:
    std::vector<VaseFlower*> flowers;
    std::size_t consumed = 0;
};
