#pragma once

#include <vector>

#include "board/engine/Booster.h"
#include "board/engine/GameplaySystem.h"
#include "foundation/base/EventManager.h"

struct SuccessfulSwapsData;
struct SuccessfulUserActivationData;

// The player's boosters. This service does not exist when a level runs without a player.
class PlayerBoosters : public virtual Service {
  public:
    virtual bool IsSelected(Booster booster) const = 0;
    virtual void ConsumeSelected(Booster booster) = 0;  // also deselects it
    virtual bool IsInfiniteBoosterAvailable(Booster booster) const = 0;
    // Returns the boosters that the player was given for the next level, and uses them up.
    virtual std::vector<Booster> TakeReserved() { return {}; }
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
