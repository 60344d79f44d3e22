#pragma once

#include <optional>
#include <utility>
#include <vector>

#include "foundation/platform/Base.h"
#include "kit/Delegate.h"
#include "runtime/interface/ScrollView.h"
#include "runtime/motion/NodePool.h"

// A board or a list of any length, with as many rows as can be seen and one more on each side: what is scrolled out
// lends its row to the next. Filled anew it stays where it is. It lays out the content of the scroll view on its node.
//
//     rowList->Show(*rowMolde, board.players, &PlayerRow::Setup);
class RowList : public Base {
  public:
    // The row, inactive, is copied.
    template <class Row, class Item>
    void Show(Row& molde, const std::vector<Item>& items, void (Row::*setup)(const Item&)) {
        const auto write = [items, setup](int index, Node& row) { ((*row.Get<Row>()).*setup)(items.at(index)); };
        Show(molde.GetNode(), static_cast<int>(items.size()), {*this, write});
    }
    // `newFill` writes a row by its index, now or whenever it comes into view.
    void Show(Node& molde, int newCount, Delegate<int, Node&> newFill);
    // How far a row's upper edge lies below that of the view, seen or not.
    float PlaceOf(int index) const;

    void Describe(Fields& field) override;

  protected:
    void OnCreated() override;
    void OnSizeChanged() override;

  private:
    struct VisibleRow {
        int index;
        Ref<Node> node;
    };
    struct Range {
        int first = 0;
        int last = -1;
        bool operator==(const Range&) const = default;
    };
    void ResizeContent();
    void RefreshVisibleRows();
    Range RequiredRange() const;
    void ReleaseRowsOutside(Range range);

    Ref<ScrollView> scrollRect;
    float spacing = 8;
    float topPadding = 4;
    float bottomPadding = 8;

    int count = 0;
    float rowStride = 0;
    Delegate<int, Node&> fill;
    std::optional<NodePool> rowPool;
    std::vector<VisibleRow> visibleRows;
    Range rendered;
    Connection scrolling;
};
