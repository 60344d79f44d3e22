#pragma once

#include <vector>

#include "board/engine/BoardBlockageController.h"
#include "board/engine/CreationController.h"
#include "board/engine/PresentationHandler.h"
#include "board/engine/RandomCellStackChooser.h"
#include "board/mechanics/MechanicSystem.h"

class TileFactory;

class HoneyExpansionPresentationHandler : public virtual PresentationHandler {
  public:
    virtual void HandleGrowth(CellStack& cellStack, Delegate<> onCompleted) = 0;
};

// Honey spreads by one square after each move that did not hit any honey. Once no honey is left, honeycombs make new
// honey every second move.
class HoneyExpansionSystem : public MechanicSystem {
  public:
    explicit HoneyExpansionSystem(GameplayController& gameplayController);

    void Reset() override {}  // what ducks carry is only known in Start
    void Start() override { DeactivateIfDone(); }
    void Update(float dt) override;

  private:
    static constexpr int needed_player_moves = 2;  // until honeycombs make honey

    // Also true while something is about to bring honey.
    bool HasWork() const override;
    void ExpandHoneyInBoard();
    void ExpandHoneycombs();
    bool IsAnyBeingHit() const;
    template <class T>
    bool IsAnyDestroyed() const;

    void Grow();
    std::vector<Ptr<CellStack>> FindTargets() const;
    bool IsTarget(const CellStack& cellStack) const;
    void OnGrown(CellStack& target);

    TileFactory& tileFactory;
    CreationController& creationController;
    RandomCellStackChooser& randomCellStackChooser;
    BoardBlockageController& boardBlockageController;
    HoneyGenerationData& honeyGenerationData;
    HoneyExpansionActivatingData& honeyExpansionActivatingData;
    Ptr<HoneyExpansionPresentationHandler> presentationHandler;
    int playersTotalMove = 0;  // counted while there are honeycombs but no honey
};
