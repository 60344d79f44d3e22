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

    // Drops the entries of tags that no longer exist, and adds one for each new tag: its short name as the title, and
    // all lines on.
    void UpdateConfig();
};
