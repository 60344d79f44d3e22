#pragma once

#include "kit/JsonForward.h"

// Puts the blocks that a server's document has for the player's cohort in place of the general ones: whole, and only
// where they are marked as valid. Those that change a general block instead of replacing it stand beside it afterwards,
// for its reader.
void ApplyCohortBlocks(const Json& cohortBlocks, Json& blocks);
