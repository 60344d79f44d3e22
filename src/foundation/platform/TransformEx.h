#pragma once

#include "runtime/scene/Node.h"

namespace TransformEx {

int GetActiveChildCount(const Node& self);
// At most `count` of them, all from the first on when it is negative. They leave the parent at once.
void RemoveChildren(Node& self, std::size_t startIndex, int count);

}  // namespace TransformEx
