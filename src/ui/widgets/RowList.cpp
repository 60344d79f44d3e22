/*
 * Shows a long list with a few pooled rows. Scrolling, resizing and Show all lead to
 * RefreshVisibleRows, which compares the required range with the rendered one, gives back the rows
 * outside it and takes rows for the new indexes. Show must supply the count, the stride and the
 * fill delegate before rows can appear.
 */
#include "ui/widgets/RowList.h"

#include <algorithm>
#include <cmath>

#include "kit/Type.h"
#include "kit/ValueType.h"

const Named<RowList, Base> named("RowList");

void RowList::OnCreated() {
    scrolling = scrollRect->Moved.Connect(*this, [this](Vector2) { RefreshVisibleRows(); });
}

void RowList::OnSizeChanged() {
    ResizeContent();
    RefreshVisibleRows();
}

void RowList::Show(Node& molde, int newCount, Delegate<int, Node&> newFill) {
    // The pool is made once, from the first molde; later calls take only the row height from
    // theirs.
    if (!rowPool) rowPool.emplace(molde, *scrollRect->Content());
    rowStride = molde.Size().y + spacing;
    count = newCount;
    fill = std::move(newFill);
    ResizeContent();
    // Rows beyond the new count must go before the refill. If a list shrinks from 50 items to 5,
    // fill would otherwise be called with indexes that no longer exist.
    ReleaseRowsOutside(RequiredRange());
    for (const VisibleRow& visible : visibleRows) fill(visible.index, *visible.node);
    RefreshVisibleRows();
}

float RowList::PlaceOf(int index) const {
    return topPadding + rowStride * float(index) - scrollRect->Content()->AnchoredPosition().y;
}

// A shorter list is never left scrolled beyond its end.
void RowList::ResizeContent() {
    Node& content = *scrollRect->Content();
    // No spacing follows the last row: three rows of 100 with a spacing of 8 need 316.
    const float rows = count > 0 ? rowStride * float(count) - spacing : 0;
    content.SetHeight(topPadding + rows + bottomPadding);
    const float lowest = std::max(0.f, content.Size().y - GetNode().Size().y);
    if (content.AnchoredPosition().y > lowest)
        content.SetAnchoredPosition({content.AnchoredPosition().x, lowest, content.AnchoredPosition().z});
}

RowList::Range RowList::RequiredRange() const {
    const float height = GetNode().Size().y;
    // The clamp below needs at least one row, as its upper limit is count - 1.
    if (count == 0 || height <= 0) return {};
    const float top = std::max(0.f, scrollRect->Content()->AnchoredPosition().y) - topPadding;
    const auto rowAt = [this](float place) {
        return std::clamp(static_cast<int>(std::floor(place / rowStride)), 0, count - 1);
    };
    // With a stride of 108, a top padding of 4, a height of 300 and the content at 220, top is
    // 216. The view then spans rows 2 to 4, and the result is 1 to 5.
    return {std::max(0, rowAt(top) - 1), std::min(count - 1, rowAt(top + height) + 1)};
}

void RowList::RefreshVisibleRows() {
    const Range range = RequiredRange();
    // Before the first Show both ranges are empty, so this also returns before the pool is needed.
    if (range == rendered) return;
    ReleaseRowsOutside(range);
    for (int index = range.first; index <= range.last; ++index) {
        if (std::ranges::count(visibleRows, index, &VisibleRow::index) > 0) continue;
        Node& row = rowPool->Take();
        row.SetAnchors({0.5f, 1}, {0.5f, 1});
        row.SetPivot({0.5f, 1});
        row.SetAnchoredPosition({0, -(topPadding + rowStride * float(index))});
        fill(index, row);
        visibleRows.push_back({index, row});
    }
    rendered = range;
}

void RowList::ReleaseRowsOutside(Range range) {
    std::erase_if(visibleRows, [&](const VisibleRow& visible) {
        if (visible.index >= range.first && visible.index <= range.last) return false;
        if (visible.node) rowPool->GiveBack(*visible.node);
        return true;
    });
    if (visibleRows.empty()) rendered = {};
}

void RowList::Describe(Fields& field) {
    Base::Describe(field);
    field("scrollRect", scrollRect);
    field("spacing", spacing);
    field("topPadding", topPadding);
    field("bottomPadding", bottomPadding);
}
