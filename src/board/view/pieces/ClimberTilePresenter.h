#pragma once

#include "board/view/IGoalTargetGathering.h"
#include "board/view/TilePresenter.h"

// Sits still, and climbs now and then.
class ClimberTilePresenter : public TilePresenter {
  public:
    void PlayFlyEffect();   // repeats until the next clip
    void PlayIdleEffect();  // starts after a random pause

  protected:
    void InternalSetup() override { PlayIdleEffect(); }
};

class LadyBugTilePresenter : public ClimberTilePresenter {};

class ButterflyTilePresenter : public ClimberTilePresenter, public IGoalTargetGathering {
  public:
    void OnGoalTargetGathering() override { PlayFlyEffect(); }
};
