#pragma once

#include "foundation/base/ComponentSystem.h"
#include "runtime/scene/Node.h"

// Where a square, a stack or a tile is seen: its view is one of its components. Throws when it has none.
inline Node& ViewOf(const BasicEntity& piece) { return piece.GetComponent<Script>()->GetNode(); }
