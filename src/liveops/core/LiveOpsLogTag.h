#pragma once

#include "foundation/base/DebugPro.h"

struct BrisquelEventMetaData;

struct LiveOpsLogTag : LogTag {};

// Logs a message about an event, with everything that is known of it.
void LogEvent(LogType type, const BrisquelEventMetaData& event, std::string_view message);
