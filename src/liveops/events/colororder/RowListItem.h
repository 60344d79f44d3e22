/*
 * Declares a numbered row that reports taps by slot index.
 */
#pragma once

#include "liveops/events/colororder/SlotListItem.h"
#include "ui/TextAdapter.h"

namespace ColorOrder {

// A row with its number.
class RowListItem : public Base {
  public:
    void Setup(int newNumber, const MasterMindRowData& row, const Delegate<int>& onClick = {});
    // Needs Setup first: `at` throws for an index the row does not have.
    SlotListItem& Slot(std::size_t index) const { return *items.at(index); }

    void Describe(Fields& field) override;

  private:
    // In the order of the row's slots.
    std::vector<Ref<SlotListItem>> items;
    Ref<TextAdapter> number;
    Ref<Node> slots;
    Ref<SlotListItem> slotMolde;
};

}  // namespace ColorOrder
