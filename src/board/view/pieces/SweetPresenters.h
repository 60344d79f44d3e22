#pragma once

#include <vector>

#include "board/view/TilePresenter.h"

// A bubble rises when it is there, in any of some places.
class HoneyTilePresenter : public TilePresenter {
  public:
    void Describe(Fields& field) override;

  protected:
    void InternalSetup() override;

  private:
    Ref<Rig> surface;
    std::vector<std::string> idleAnimations;
};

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
