#pragma once

#include "foundation/base/DebugPro.h"

// What goes wrong in levels and their rules is logged under this.
struct CoreGameplayLogTag : LogTag {};
