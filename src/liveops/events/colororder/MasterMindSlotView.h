#pragma once

#include "foundation/platform/Base.h"
#include "kit/Delegate.h"
#include "liveops/events/colororder/MasterMindStorageData.h"
#include "runtime/interface/Image.h"

namespace ColorOrder {

// A place for a pin, with its mark once the row is full.
class MasterMindSlotView : public Base {
  public:
    void Setup(const MasterMindSlotData& slot, Delegate<> newOnClick = {});
    void OnClick() { onClick(); }

    void Describe(Fields& field) override;

  private:
    Delegate<> onClick;
    Ref<Image> frame;
    Ref<Image> pin;
};

}  // namespace ColorOrder
