#pragma once

#include <memory>
#include <optional>

#include "clan/screens/FriendsPlayerRow.h"
#include "foundation/platform/ObjectPool.h"
#include "runtime/interface/ScrollView.h"

namespace Clan {

// Any number of friends with as many rows as can be seen, and one more on each side: whoever is scrolled out lends his
// row to the next. It lays out the content of the scroll view on its own node.
class FriendsVirtualizedList : public Base {
  public:
    using Friends = std::shared_ptr<const std::vector<FriendPlayerResponseModel>>;

    void SetItems(Friends items);  // the same list again keeps its rows

    void Describe(Fields& field) override;

  protected:
    void OnCreated() override;
    void OnSizeChanged() override;

  private:
    struct VisibleRow {
        int index;
        Ref<FriendsPlayerRow> row;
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
    int Count() const { return friends ? static_cast<int>(friends->size()) : 0; }
    float RowStride() const { return rowMolde->GetNode().Size().y + spacing; }

    Ref<ScrollView> scrollRect;
    Ref<FriendsPlayerRow> rowMolde;  // inactive, to be copied
    float spacing = 8;
    float topPadding = 4;
    float bottomPadding = 8;

    Friends friends;
    std::optional<VornhalComponentObjectPool<FriendsPlayerRow>> rowPool;
    std::vector<VisibleRow> visibleRows;
    Range rendered;
    Connection scrolling;
};

}  // namespace Clan
