#pragma once

#include <vector>

#include "board/engine/GameplaySystem.h"

class CellStack;
struct GeneralHitData;

// Hits squares at the request of other code, which may ask at any time.
class GeneralHitActivatingSystem : public GameplaySystem {
  public:
    explicit GeneralHitActivatingSystem(GameplayController& gameplayController);

    void ActivateHit(CellStack& target);
    void Update(float dt) override;

  private:
    GeneralHitData& generalHitData;
    std::vector<CellStack*> pendingCellStackHits;
};
