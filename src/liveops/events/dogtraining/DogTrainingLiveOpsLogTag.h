/*
 * An empty type derived from LogTag, so only its type matters.
 */
#pragma once

#include "foundation/base/DebugPro.h"

struct DogTrainingLiveOpsLogTag : LogTag {};
