#pragma once

#include <vector>

#include "board/engine/BoardBlockageController.h"
#include "board/engine/BoardStabilityCalculator.h"
#include "board/engine/CreationController.h"
#include "board/engine/PresentationHandler.h"
#include "board/mechanics/MechanicSystem.h"
#include "board/model/kinds/Roots.h"

class TileFactory;

class RootsGrowPresentationHandler : public virtual PresentationHandler {
  public:
    virtual void HandleHeadGrowth(Roots& head) = 0;
    virtual void HandleGrowth(RootsBody& body, Delegate<> onCompleted) = 0;
};

// Each root grows one length over the next tile in its direction after each move, or later, as soon as it can.
class RootsGrowSystem : public MechanicSystem {
  public:
    using RootsGrowPresentationHandler = ::RootsGrowPresentationHandler;

    explicit RootsGrowSystem(GameplayController& gameplayController);

    void Start() override;
    void Update(float dt) override;

  private:
    bool HasWork() const override { return !heads.empty(); }
    void DetectChildRootsOf(Roots& head);
    void Grow(bool wasProcessedSinceLastMove);
    void ProcessGrow(Roots& head);
    bool CanAnyGrow() const;
    bool IsValidTargetForGrow(Ptr<CellStack> target, Direction direction) const;
    void GrowInto(CellStack& target, Roots& head);

    TileFactory& tileFactory;
    CreationController& creationController;
    BoardBlockageController& boardBlockageController;
    BoardStabilityCalculator& boardStabilityCalculator;
    Ptr<RootsGrowPresentationHandler> presentationHandler;
    std::vector<Ptr<Roots>> heads;
    bool isShown = false;  // those that the level begins with: there is no view yet when it starts
};
