#pragma once

#include "runtime/scene/Node.h"

namespace TransformEx {

int GetActiveChildCount(const Node& self);
// Removes up to `count` children from `startIndex` on, or all of those if it is negative. They are destroyed at once.
void RemoveChildren(Node& self, std::size_t startIndex, int count);

}  // namespace TransformEx
