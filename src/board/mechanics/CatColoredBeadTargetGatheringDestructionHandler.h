#pragma once

#include "board/engine/DestructionHandler.h"
#include "board/engine/PresentationHandler.h"

class Cat;
class CatManagementSystem;
class GameplayController;

class CatColoredBeadTargetGatheringPresentationHandler : public virtual PresentationHandler {
  public:
    // Calls onDetached when the tile has left its square, and onGathered when it has reached the cat.
    virtual void Gather(Tile& tile, Cat& cat, Delegate<> onDetached, Delegate<> onGathered) = 0;
};

// Brings destroyed cat beads to the cat, which takes one step for each of them.
class CatColoredBeadTargetGatheringDestructionHandler : public DestructionHandler {
  public:
    explicit CatColoredBeadTargetGatheringDestructionHandler(GameplayController& gameplayController);

    void Initialize() override;
    bool TryTake(Tile& tile, const Delegate<>& onLeft) override;

  private:
    GameplayController& gameplayController;
    Ptr<CatManagementSystem> catManagementSystem;
    Ptr<CatColoredBeadTargetGatheringPresentationHandler> presentationHandler;
};
