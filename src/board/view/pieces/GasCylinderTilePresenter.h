/*
 * Declares a view that recolours its countdown text as the model reports new counts through
 * countdownChanged.
 */
#pragma once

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

    // The alarm colour starts at this count, not below it.
    int criticalLevelThreshold = 0;  // moves
    Ref<Text> countdownText;
    Color usualColor;
    Connection countdownChanged;
};
