/*
 * Marks log messages of the map code with their own type.
 */
#pragma once

#include "foundation/base/DebugPro.h"

struct MapLogTag : LogTag {};
