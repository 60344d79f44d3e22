#pragma once

#include "kit/JsonForward.h"

// Replaces the general blocks of a server's document by those for the player's cohort, as a whole, and only if they are
// marked as valid. Blocks that change a general block instead of replacing it are put next to it, for its reader to
// apply.
void ApplyCohortBlocks(const Json& cohortBlocks, Json& blocks);
