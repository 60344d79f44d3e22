/*
 * Answers questions about a row and maps the stored puzzle to named fields, down to the single
 * pin.
 */
#include "liveops/events/colororder/MasterMindStorageData.h"

#include <algorithm>

#include "kit/ValueType.h"

namespace ColorOrder {

// Goes by the state alone, whether or not the slot has a pin.
int MasterMindRowData::Count(MasterMindSlotState state) const {
    return static_cast<int>(std::ranges::count(slots, state, &MasterMindSlotData::state));
}

// Slots without a pin are skipped, so an empty row shows no colour.
bool MasterMindRowData::Shows(int color) const {
    return std::ranges::any_of(slots, [color](const auto& slot) { return slot.pin && slot.pin->color == color; });
}

void MasterMindPinData::Describe(Fields& field) { field("color", color); }

void MasterMindSlotData::Describe(Fields& field) {
    field("state", state);
    field("pin", pin);
}

void MasterMindRowData::Describe(Fields& field) { field("slots", slots); }

void MasterMindStorageData::Describe(Fields& field) {
    field("pins", pins);
    field("level", level);
    field("answer", answer);
    field("row", row);
    field("history", history);
}

}  // namespace ColorOrder
