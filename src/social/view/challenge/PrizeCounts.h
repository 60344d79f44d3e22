#pragma once

#include "runtime/scene/Node.h"

// Has the rewards that are shown in a row say how many they are as the challenge does: "12,500" coins, "×3" of others.
void WritePrizeCounts(const Node& row);
