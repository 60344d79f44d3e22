#pragma once

#include "liveops/events/chickenclicker/ChickenClickerEventMetaData.h"
#include "runtime/scene/Node.h"

namespace ChickenClicker {

// Fills `container` with copies of the inactive row `molde`, one for each item. For long lists use a RowList.
template <class Row, class Items, class SetUp>
void LoadItems(const Row& molde, Node& container, const Items& items, const SetUp& setUp) {
    std::size_t count = 0;
    for (const auto& item : items) {
        Node& row = count < container.ChildCount() ? container.ChildAt(count) : molde.GetNode().Copy(container);
        row.SetActive(true);
        setUp(*row.Get<Row>(), item);
        ++count;
    }
    for (; count < container.ChildCount(); ++count) container.ChildAt(count).SetActive(false);
}

// One star for the first category, up to four for the last.
inline void ShowStars(Node& stars, FarmCategory category) {
    for (std::size_t i = 0; i < stars.ChildCount(); ++i) stars.ChildAt(i).SetActive(i <= std::size_t(category));
}

}  // namespace ChickenClicker
