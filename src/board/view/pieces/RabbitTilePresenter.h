#pragma once

#include "board/view/TilePresenter.h"

// Hidden behind a thick hedge until it leaves.
class RabbitTilePresenter : public TilePresenter {
  public:
    void PlayDestroyAnimation(Delegate<> onCompleted);

  protected:
    void InternalSetup() override;
    void Update() override;

  private:
    bool isLeaving = false;
};
