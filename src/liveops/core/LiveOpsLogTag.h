#pragma once

#include "foundation/base/DebugPro.h"

struct BrisquelEventMetaData;

struct LiveOpsLogTag : LogTag {};

// Says something about an event, with all that is known of it.
void LogEvent(LogType type, const BrisquelEventMetaData& event, std::string_view message);
