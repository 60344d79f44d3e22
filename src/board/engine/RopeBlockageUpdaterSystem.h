#pragma once

#include "board/engine/GameplaySystem.h"

class BoardBlockageController;
class CellStack;
class CellStackBoard;
struct DestroyedObjectsData;
class PhysicsSystem;

// Opens the edges that torn ropes had closed, for swaps and for falling tiles.
class RopeBlockageUpdaterSystem : public GameplaySystem {
  public:
    explicit RopeBlockageUpdaterSystem(GameplayController& gameplayController);

    void Start() override;
    void Update(float dt) override;

  private:
    void UpdateAround(const CellStack& owner);

    DestroyedObjectsData& destroyedObjectsData;
    BoardBlockageController& boardBlockageController;
    CellStackBoard& cellStackBoard;
    Ptr<PhysicsSystem> physicsSystem;
};
