#pragma once

#include "runtime/interface/Layout.h"
#include "runtime/scene/Node.h"

namespace ColorOrder {

// Makes the list hold `count` copies of the molde, and returns them. Those that are already there stay, and so do their
// animations.
template <class Item>
std::vector<Ref<Item>> ResizeList(Node& list, const Item& molde, std::size_t count) {
    while (list.ChildCount() > count) list.ChildAt(list.ChildCount() - 1).DestroyNow();
    while (list.ChildCount() < count) molde.GetNode().Copy(list).SetActive(true);
    Layout::Rebuild(list);
    std::vector<Ref<Item>> items;
    for (const Node& child : list.Children()) items.push_back(*child.Get<Item>());
    return items;
}

}  // namespace ColorOrder
