/*
 * Gives log messages a tag type of their own, without data.
 */
#pragma once

#include "foundation/base/DebugPro.h"

struct NeighborHoodChallengeLogTag : LogTag {};
