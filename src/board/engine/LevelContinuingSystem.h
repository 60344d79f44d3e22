#pragma once

#include <string_view>
#include <vector>

#include "board/engine/GameplaySystem.h"
#include "foundation/base/EventManager.h"

class Type;

// What the player pays with.
class PlayerCoins : public virtual Service {
  public:
    // False, and nothing is taken, when there are fewer.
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
// The player has watched a video for it.
struct LevelResumeWithAdsExtraMoveEvent : GameEvent {};

// Lets the player go on with a lost level: for coins, where price and gifts grow from stage to stage, or for free.
class LevelContinuingSystem : public GameplaySystem {
  public:
    explicit LevelContinuingSystem(GameplayController& gameplayController);

    void Start() override { currentStageIndex = 0; }
    void Update(float dt) override {}

    // Tiles that cannot be placed are reported and left out.
    void AddStage(LevelContinuingStage stage);
    const LevelContinuingStage& CurrentStage() const;  // the last one stays
    bool TryContinueLevel();                           // false when there are too few coins
    void ContinueLevelWithExtraMoves(int extraMoves);

  private:
    void AddMoves(int additionalMoves);

    std::vector<LevelContinuingStage> stages;
    std::size_t currentStageIndex = 0;
};
