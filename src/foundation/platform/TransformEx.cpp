#include "foundation/platform/TransformEx.h"

#include <algorithm>

int TransformEx::GetActiveChildCount(const Node& self) {
    int count = 0;
    for (const Node& child : self.Children()) count += child.IsActive();
    return count;
}

void TransformEx::RemoveChildren(Node& self, std::size_t startIndex, int count) {
    const std::size_t there = self.ChildCount() - std::min(startIndex, self.ChildCount());
    const std::size_t removed = count < 0 ? there : std::min(there, static_cast<std::size_t>(count));
    for (std::size_t i = 0; i < removed; ++i) self.ChildAt(startIndex).DestroyNow();
}
