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
