#pragma once

#include <span>
#include <vector>

#include "board/engine/GameplaySystem.h"
#include "board/engine/PresentationHandler.h"
#include "board/model/CellStack.h"
#include "board/model/TileStack.h"
#include "kit/Delegate.h"

class BoardStabilityCalculator;
class DefaultTilePlacerPresentationHandler;
class Gatherings;
struct InputControlData;
class LevelStoppingSystem;
struct PossibleMovesData;
struct StabilityData;

struct ShuffleData {
    TileStack& origin;
    CellStack& destination;
};

class BoardShufflingPresentationHandler : public virtual PresentationHandler {
  public:
    // Tells the player that there is no move left, and then moves all tiles to their new squares. The list stays valid
    // until onCompleted is called.
    virtual void Shuffle(std::span<const ShuffleData> shuffles, Delegate<> onCompleted) = 0;
};

// Helps when the player has no move left: shuffles the beads and, if that does not help, replaces one of them with a
// rocket.
class BoardShufflingSystem : public GameplaySystem {
  public:
    static constexpr int MAX_SHUFFLE_COUNT = 4;  // in a row, before the rocket comes

    explicit BoardShufflingSystem(GameplayController& gameplayController);

    void Update(float dt) override;

  private:
    bool IsLevelOver() const;
    void TryFixBoard();
    void StartShuffling();
    void ApplyShuffles();
    void PlaceRocket();

    PossibleMovesData& possibleMovesData;
    StabilityData& stabilityData;
    InputControlData& inputControlData;
    BoardStabilityCalculator& boardStabilityCalculator;
    const Gatherings& gatherings;
    Ptr<LevelStoppingSystem> levelStoppingSystem;
    Ptr<BoardShufflingPresentationHandler> presentationHandler;
    Ptr<DefaultTilePlacerPresentationHandler> tilePlacer;
    int currentShufflesCount = 0;
    std::vector<ShuffleData> shuffles;
    bool isPlacingRocket = false;
};
