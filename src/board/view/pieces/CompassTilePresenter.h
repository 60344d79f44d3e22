#pragma once

#include "board/view/TilePresenter.h"

// Its needle shows where the board's compasses point.
class CompassTilePresenter : public TilePresenter {
  public:
    void SetRotationCompass(Direction direction);

    void Describe(Fields& field) override;

  protected:
    void InternalSetup() override;

  private:
    Ref<Node> needle;
    float turningTime = 0;
};
