#pragma once

#include "board/view/IGoalTargetGathering.h"
#include "board/view/TilePresenter.h"

// Sits still, and goes up now and then.
class ClimberTilePresenter : public TilePresenter {
  public:
    void PlayFlyEffect();   // until the next one
    void PlayIdleEffect();  // begins when it likes to

  protected:
    void InternalSetup() override { PlayIdleEffect(); }
};

class LadyBugTilePresenter : public ClimberTilePresenter {};

class ButterflyTilePresenter : public ClimberTilePresenter, public IGoalTargetGathering {
  public:
    void OnGoalTargetGathering() override { PlayFlyEffect(); }
};
