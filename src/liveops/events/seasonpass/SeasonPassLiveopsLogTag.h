/*
 * Declares an empty type that tags the season pass's log messages.
 */
#pragma once

#include "foundation/base/DebugPro.h"

struct SeasonPassLiveopsLogTag : LogTag {};
