#pragma once

#include "board/view/TilePresenter.h"

// Warns when there is little time left.
class GasCylinderTilePresenter : public TilePresenter {
  public:
    void Describe(Fields& field) override;

  protected:
    void InternalSetup() override;

  private:
    void UpdateCountdown(int countdown);

    int criticalLevelThreshold = 0;  // moves
    Ref<Text> countdownText;
    Color usualColor;
    Connection countdownChanged;
};

// Comes back in another colour after each hit; the one before fades away.
class EightBallTilePresenter : public TilePresenter {
  public:
    void Describe(Fields& field) override;

  protected:
    void InternalSetup() override;

  private:
    float fadingTime = 0;
    Ref<Image> previousColor;
};
