/*
 * Shows a row as its number and its slots, and turns a tap on a slot into a call with the slot's
 * index.
 */
#include "liveops/events/colororder/RowListItem.h"

#include "kit/ValueType.h"
#include "liveops/events/colororder/ItemList.h"

namespace ColorOrder {

const Named<RowListItem, Base> named("RowListItem");

void RowListItem::Setup(int newNumber, const MasterMindRowData& row, const Delegate<int>& onClick) {
    number->SetText(std::to_string(newNumber));
    items = ResizeList(*slots, *slotMolde, row.slots.size());
    for (int index = 0; const Ref<SlotListItem>& item : items) {
        item->Setup(row.slots[index]);
        // The handler runs long after Setup, so it needs its own copies of onClick and of the
        // index, which the loop goes on to change.
        item->SetOnClick({*this, [onClick, index] { onClick(index); }});
        ++index;
    }
}

void RowListItem::Describe(Fields& field) {
    Base::Describe(field);
    field("number", number);
    field("slots", slots);
    field("slotMolde", slotMolde);
}

}  // namespace ColorOrder
