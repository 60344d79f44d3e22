#pragma once

#include "board/view/TilePresenter.h"

// Is filled with the colour that its model took; one that it has no skin for is not seen.
class JamJarTilePresenter : public TilePresenter {
  public:
    void Describe(Fields& field) override;

  protected:
    void InternalSetup() override;
    void PlayHitAnimation(Delegate<> onCompleted) override;

  private:
    bool TakeColor();

    Ref<Rig> jar;
    std::string fillingSound;
};
