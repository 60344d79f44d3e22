#pragma once

#include <optional>
#include <utility>
#include <vector>

#include "foundation/platform/Base.h"
#include "kit/Delegate.h"
#include "runtime/interface/ScrollView.h"
#include "runtime/motion/NodePool.h"

// A leaderboard, or another list of any length. It has only as many rows as can be seen, and one more on each side: a
// row that is scrolled out is used again for the next item. When the list is filled again, it keeps its position. It
// lays out the content of the scroll view on its node.
//
//     rowList->Show(*rowMolde, board.players, &PlayerRow::Setup);
class RowList : public Base {
  public:
    // `molde` is the row to copy. It is inactive.
    template <class Row, class Item>
    void Show(Row& molde, const std::vector<Item>& items, void (Row::*setup)(const Item&)) {
        const auto write = [items, setup](int index, Node& row) { ((*row.Get<Row>()).*setup)(items.at(index)); };
        Show(molde.GetNode(), static_cast<int>(items.size()), {*this, write});
    }
    // `newFill` writes a row by its index, now or whenever it comes into view.
    void Show(Node& molde, int newCount, Delegate<int, Node&> newFill);
    // How far the upper edge of a row lies below that of the view, even if the row is not visible.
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
