#pragma once

#include "liveops/events/chickenclicker/ChickenClickerEventMetaData.h"
#include "runtime/scene/Node.h"

namespace ChickenClicker {

// Copies of an inactive row below a node of their own, one for each item and in their order. Long lists are a RowList.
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

// One for the first category, up to four.
inline void ShowStars(Node& stars, FarmCategory category) {
    for (std::size_t i = 0; i < stars.ChildCount(); ++i) stars.ChildAt(i).SetActive(i <= std::size_t(category));
}

}  // namespace ChickenClicker
