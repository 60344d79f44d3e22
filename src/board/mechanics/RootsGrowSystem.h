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

// After each move, each root grows over the next tile in its direction. If it cannot grow at once, it does so as soon
// as it can.
class RootsGrowSystem : public MechanicSystem {
  public:
    using RootsGrowPresentationHandler = ::RootsGrowPresentationHandler;

    explicit RootsGrowSystem(GameplayController& gameplayController);

    void Start() override;
    void Update(float dt) override;

  private:
    bool HasWork() const override { return !heads.empty(); }
    void DetectChildRootsOf(Roots& head);
    // Only lets those roots grow that have (true) or have not (false) grown since the last move.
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
    bool isShown = false;  // whether the level's first roots were shown; there is no view yet at the start
};
