/*
 * Shows a slot as a frame chosen by its state and a pin chosen by its colour. Setup can be
 * repeated, as it replaces the look and the click handler each time.
 */
#include "liveops/events/colororder/MasterMindSlotView.h"

#include <array>

#include "kit/ValueType.h"

namespace ColorOrder {

const Named<MasterMindSlotView, Base> named("MasterMindSlotView");

void MasterMindSlotView::Setup(const MasterMindSlotData& slot, Delegate<> newOnClick) {
    // The colour number is the index, so the order must match MasterMindPinData.
    constexpr std::array Colors{"blue", "green", "orange", "pink", "purple", "red", "yellow"};
    onClick = std::move(newOnClick);
    const std::string look = "events/color-order-slot";
    frame->SetSprite(slot.state == MasterMindSlotState::Correct ? look + "-correct"
                     : slot.state == MasterMindSlotState::Wrong ? look + "-wrong"
                                                                : look);
    // No pin gives 7, one past the last name, which hides the pin. A negative colour becomes huge
    // as size_t and is hidden too.
    const std::size_t color = slot.pin ? slot.pin->color : Colors.size();
    pin->GetNode().SetActive(color < Colors.size());
    if (color < Colors.size()) pin->SetSprite(std::string("events/color-order-pin-") + Colors[color]);
}

void MasterMindSlotView::Describe(Fields& field) {
    Base::Describe(field);
    field("frame", frame);
    field("pin", pin);
    field.Call("OnClick", &MasterMindSlotView::OnClick);
}

}  // namespace ColorOrder
