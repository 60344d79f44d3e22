#pragma once

#include "foundation/platform/Base.h"
#include "kit/Delegate.h"
#include "liveops/events/colororder/MasterMindStorageData.h"
#include "runtime/interface/Image.h"
#include "runtime/sound/SoundSource.h"

namespace ColorOrder {

// A place for a pin, with its mark once the row is full.
class SlotListItem : public Base {
  public:
    void SetOnClick(Delegate<> newOnClick) { onClick = std::move(newOnClick); }
    void Setup(const MasterMindSlotData& newSlot);
    void Mark(const MasterMindSlotData& marked);  // the same, but the mark appears with an animation
    const MasterMindSlotData& Shown() const { return slot; }
    Node& Pin() const { return pin->GetNode(); }

    void OnClick() { onClick(); }
    void Describe(Fields& field) override;

  private:
    Delegate<> onClick;
    MasterMindSlotData slot;
    Ref<Image> frame;
    Ref<Image> pin;
    Ref<Node> correct;
    Ref<Node> wrong;
    Ref<SoundSource> correctSound;
    Ref<SoundSource> wrongSound;
};

}  // namespace ColorOrder
