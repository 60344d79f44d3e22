#pragma once

#include <string>
#include <vector>

#include "foundation/base/DebugPro.h"
#include "kit/Describe.h"

// One tag's title and which of its lines are written.
struct LogTagConfig {
    std::string type;  // the tag's full name
    std::string logTitle;
    bool shouldSendInfoLog = true;
    bool shouldSendWarningLog = true;
    bool shouldSendErrorLog = true;

    void Describe(Fields& field);
    bool ShouldSend(LogType type) const;
};

class BrisquelLogsActivenessConfig {
  public:
    std::vector<LogTagConfig> logTagsConfigs;

    void Describe(Fields& field);

    // Drops the entries of tags that are gone, and gives new tags one under their short name with everything on.
    void UpdateConfig();
};
