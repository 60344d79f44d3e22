#pragma once

#include "board/view/IGoalTargetGathering.h"
#include "board/view/TilePresenter.h"

// Warns when there is little time left.
class GasCylinderTilePresenter : public TilePresenter {
  public:
    void Describe(Fields& field) override;

  protected:
    void InternalSetup() override;
    void PlayHitAnimation(Delegate<> onCompleted) override;

  private:
    void UpdateCountdown(int countdown);

    int criticalLevelThreshold = 0;  // moves
    Ref<Text> countdownText;
    Color usualColor;
    Connection countdownChanged;
};

// Comes back in another colour after each hit; the one before fades away. The last hit is seen, and a goal gets a black
// one.
class EightBallTilePresenter : public TilePresenter, public IGoalTargetGathering {
  public:
    void OnGoalTargetGathering() override;

    void Describe(Fields& field) override;

  protected:
    void InternalSetup() override;
    void PlayHitAnimation(Delegate<> onCompleted) override;

  private:
    void FadeAway(std::string_view look);

    float fadingTime = 0;
    std::string goalDrawing;
    Ref<Image> overlay;
};
