/*
 * Gives the win streak's log messages a tag of their own.
 */
#pragma once

#include "foundation/base/DebugPro.h"

struct WinStreakLiveOpsLogTag : LogTag {};
