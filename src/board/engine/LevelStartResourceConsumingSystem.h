#pragma once

#include <vector>

#include "board/engine/GameplaySystem.h"
#include "foundation/base/EventManager.h"

struct SuccessfulSwapsData;
struct SuccessfulUserActivationData;

// The boosters that the player can take into a level, by their index (ConsumedBoostersState). This service does not
// exist when a level runs without a player.
class PlayerBoosters : public virtual Service {
  public:
    static constexpr int LastIndex = 2;
    virtual bool IsSelected(int boosterIndex) const = 0;
    virtual void ConsumeSelected(int boosterIndex) = 0;  // also deselects it
    virtual bool IsInfiniteBoosterAvailable(int boosterIndex) const = 0;
    // Returns the boosters that the player was given for the next level, and uses them up.
    virtual std::vector<int> TakeReserved() { return {}; }
};

// Takes what the level costs: the life when it is set up, and the boosters with the player's first move.
class LevelStartResourceConsumingSystem : public GameplaySystem {
  public:
    explicit LevelStartResourceConsumingSystem(GameplayController& gameplayController);

    void Update(float dt) override;

  private:
    SuccessfulSwapsData& successfulSwapsData;
    SuccessfulUserActivationData& successfulUserActivationData;
};
