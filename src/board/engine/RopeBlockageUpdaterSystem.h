#pragma once

#include "board/engine/GameplaySystem.h"

class BoardBlockageController;
struct DestroyedObjectsData;

// Opens the edges that torn ropes had closed.
class RopeBlockageUpdaterSystem : public GameplaySystem {
  public:
    explicit RopeBlockageUpdaterSystem(GameplayController& gameplayController);

    void Update(float dt) override;

  private:
    DestroyedObjectsData& destroyedObjectsData;
    BoardBlockageController& boardBlockageController;
};
