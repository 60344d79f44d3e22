#pragma once

#include <vector>

#include "board/engine/GameplaySystem.h"
#include "board/engine/TileRandomPlacer.h"

struct InputControlData;

// Lets the placers put their tiles on the board before the player may move, one placer after the other.
class TileRandomPlacementSystem : public GameplaySystem {
  public:
    explicit TileRandomPlacementSystem(GameplayController& gameplayController);

    void AddTilePlacer(TileRandomPlacer& tilePlacer);
    template <class T>
    Ptr<T> GetTilePlacer() const;  // the first that is a T

    void Start() override { StartPlacing(); }
    void Reset() override { StartPlacing(); }
    void Update(float dt) override {}

  private:
    void StartPlacing();
    void RunNextPlacer();

    InputControlData& inputControlData;
    std::vector<TileRandomPlacer*> tilePlacers;  // sorted by priority
};

template <class T>
Ptr<T> TileRandomPlacementSystem::GetTilePlacer() const {
    for (TileRandomPlacer* tilePlacer : tilePlacers)
        if (Ptr<T> found = As<T>(tilePlacer)) return found;
    return nullptr;
}
