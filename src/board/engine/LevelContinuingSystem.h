#pragma once

#include <string_view>
#include <vector>

#include "board/engine/GameplaySystem.h"
#include "foundation/base/EventManager.h"

class Type;

// The coins that the player pays with.
class PlayerCoins : public virtual Service {
  public:
    // If the player has fewer coins, takes nothing and returns false.
    virtual bool TrySpend(int coins, std::string_view reason) = 0;
};

struct LevelContinuingStage {
    int neededCoins = 0;
    int additionalMoves = 0;
    std::vector<const Type*> tilesToCreate;
};

struct LevelResumeWithExtraMoveEvent : GameEvent {
    LevelResumeWithExtraMoveEvent(int extraMoveCount, int cost) : extraMoveCount(extraMoveCount), cost(cost) {}

    int extraMoveCount;
    int cost;
};
// The player watched a video to get the moves.
struct LevelResumeWithAdsExtraMoveEvent : GameEvent {};

// Lets the player continue a lost level, for coins or for free. From one paid stage to the next, the price and the
// gifts grow.
class LevelContinuingSystem : public GameplaySystem {
  public:
    explicit LevelContinuingSystem(GameplayController& gameplayController);

    void Start() override { currentStageIndex = 0; }
    void Update(float dt) override {}

    // Tiles that cannot be placed are reported and left out.
    void AddStage(LevelContinuingStage stage);
    const LevelContinuingStage& CurrentStage() const;  // after the last stage, it stays the last one
    bool TryContinueLevel();                           // false when there are too few coins
    void ContinueLevelWithExtraMoves(int extraMoves);

  private:
    void AddMoves(int additionalMoves);

    std::vector<LevelContinuingStage> stages;
    std::size_t currentStageIndex = 0;
};
