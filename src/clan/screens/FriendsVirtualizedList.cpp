/*
 * Shows a long list of friends with few row objects. Scrolling, a new size and new items all end
 * in RefreshVisibleRows, which works out the range of indices needed, returns rows outside it to a
 * pool and places pooled rows for the indices that lack one. `rendered` remembers the range last
 * laid out, so nothing is done until another row is needed.
 */
#include "clan/screens/FriendsVirtualizedList.h"

#include <algorithm>
#include <cmath>

#include "kit/ValueType.h"

namespace Clan {

const Named<FriendsVirtualizedList, Base> named("FriendsVirtualizedList");

void FriendsVirtualizedList::OnCreated() {
    // The position passed along is ignored, since RequiredRange reads it from the content node.
    scrolling = scrollRect->Moved.Connect(*this, [this](Vector2) { RefreshVisibleRows(); });
}

void FriendsVirtualizedList::OnSizeChanged() {
    ResizeContent();
    RefreshVisibleRows();
}

void FriendsVirtualizedList::SetItems(Friends items) {
    // Compares pointers, not friends: a new vector with equal contents still counts as another
    // list, and its rows are filled again.
    const bool isOther = items != friends;
    friends = std::move(items);
    // The default range runs from 0 to -1, so every row lies outside it. This also resets
    // `rendered`; otherwise an unchanged range would end the refresh early and leave the old
    // friends on show.
    if (isOther) ReleaseRowsOutside({});
    // Comes before the refresh because it may move the content, and the range depends on that
    // position.
    ResizeContent();
    RefreshVisibleRows();
}

// A shorter list is never left scrolled beyond its end.
void FriendsVirtualizedList::ResizeContent() {
    Node& content = *scrollRect->Content();
    // The last row has no gap after it. Three rows of height 100 with a spacing of 8 take 3 * 108
    // - 8 = 316.
    const float rows = Count() > 0 ? RowStride() * float(Count()) - spacing : 0;
    content.SetHeight(topPadding + rows + bottomPadding);
    const float lowest = std::max(0.f, content.Size().y - GetNode().Size().y);
    if (content.AnchoredPosition().y > lowest)
        content.SetAnchoredPosition({content.AnchoredPosition().x, lowest, content.AnchoredPosition().z});
}

FriendsVirtualizedList::Range FriendsVirtualizedList::RequiredRange() const {
    const float height = GetNode().Size().y;
    if (Count() == 0 || height <= 0) return {};
    // A content pulled down past its start counts as unscrolled. The padding is taken off so that
    // row 0 begins at 0.
    const float top = std::max(0.f, scrollRect->Content()->AnchoredPosition().y) - topPadding;
    const auto rowAt = [this](float place) {
        return std::clamp(static_cast<int>(std::floor(place / RowStride())), 0, Count() - 1);
    };
    // One spare row on each side, within the list. With a stride of 108, a top padding of 4, a
    // height of 300 and a scroll of 220, `top` is 216, which is row 2, and the lower edge at 516
    // is in row 4, so rows 1 to 5 are needed.
    return {std::max(0, rowAt(top) - 1), std::min(Count() - 1, rowAt(top + height) + 1)};
}

void FriendsVirtualizedList::RefreshVisibleRows() {
    const Range range = RequiredRange();
    if (range == rendered) return;
    if (!rowPool) rowPool.emplace(*rowMolde, *scrollRect->Content());
    // Releasing first lets the loop below reuse these rows.
    ReleaseRowsOutside(range);
    for (int index = range.first; index <= range.last; ++index) {
        // A row that stays in range keeps its place and contents.
        if (std::ranges::count(visibleRows, index, &VisibleRow::index) > 0) continue;
        FriendsPlayerRow& row = rowPool->Acquire();
        row.GetNode().SetAnchors({0.5f, 1}, {0.5f, 1});
        row.GetNode().SetPivot({0.5f, 1});
        // Measured down from the top edge of the content, hence the minus sign.
        row.GetNode().SetAnchoredPosition({0, -(topPadding + RowStride() * float(index))});
        row.SetupForFriend(friends->at(index));
        visibleRows.push_back({index, row});
    }
    rendered = range;
}

void FriendsVirtualizedList::ReleaseRowsOutside(Range range) {
    std::erase_if(visibleRows, [&](const VisibleRow& visible) {
        if (visible.index >= range.first && visible.index <= range.last) return false;
        // An entry whose row no longer exists is dropped without going back to the pool.
        if (visible.row) rowPool->Release(*visible.row);
        return true;
    });
    if (visibleRows.empty()) rendered = {};
}

void FriendsVirtualizedList::Describe(Fields& field) {
    Base::Describe(field);
    field("scrollRect", scrollRect);
    field("rowMolde", rowMolde);
    field("spacing", spacing);
    field("topPadding", topPadding);
    field("bottomPadding", bottomPadding);
}

}  // namespace Clan
