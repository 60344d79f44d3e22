#pragma once

#include <vector>

#include "board/engine/GameplaySystem.h"

class CellStack;
struct GeneralHitData;

// Hits squares for whoever asks, at any time.
class GeneralHitActivatingSystem : public GameplaySystem {
  public:
    explicit GeneralHitActivatingSystem(GameplayController& gameplayController);

    void ActivateHit(CellStack& target);
    void Update(float dt) override;

  private:
    GeneralHitData& generalHitData;
    std::vector<CellStack*> pendingCellStackHits;
};
