#pragma once

#include "runtime/scene/Node.h"

// Writes the numbers of the rewards in a row as the challenge does: "12,500" for coins, "×3" for others.
void WritePrizeCounts(const Node& row);
