#pragma once

#include "foundation/platform/Base.h"
#include "kit/Delegate.h"
#include "runtime/interface/Image.h"

namespace TreasureDig {

// The earth that covers one tile of the board.
class GnomeTreasureTile : public Base {
  public:
    void Setup(std::string_view tileSprite, Delegate<> newOnClicked);
    void OnClick() { onClicked(); }

    void Describe(Fields& field) override;

  private:
    Ref<Image> tileImage;
    Delegate<> onClicked;
};

}  // namespace TreasureDig
