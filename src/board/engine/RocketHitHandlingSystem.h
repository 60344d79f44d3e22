#pragma once

#include <vector>

#include "board/engine/GameplaySystem.h"
#include "board/model/CellStack.h"

struct RocketHitData;

// Collects the hits of rockets that arrive between frames, and publishes them when it is their turn in the next frame.
class RocketHitHandlingSystem : public GameplaySystem {
  public:
    explicit RocketHitHandlingSystem(GameplayController& gameplayController);

    void HandleRocketBoxHitTo(CellStack& target);
    void HandleArfiactWithRocketHitTo(CellStack& target);

    void Update(float dt) override;

  private:
    template <class TKey>
    void Hit(std::vector<Ptr<CellStack>>& pendingHits);

    RocketHitData& rocketHitData;
    std::vector<Ptr<CellStack>> rocketBoxPendingHits;
    std::vector<Ptr<CellStack>> artifactWithRocketPendingHits;
};
