#pragma once

#include "foundation/base/DebugPro.h"

// The tag of log messages about levels and their rules.
struct CoreGameplayLogTag : LogTag {};
