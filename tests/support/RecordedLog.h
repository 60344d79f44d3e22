#pragma once

#include <string>
#include <vector>

#include "kit/Log.h"

// Catches every line of the log, whatever its level, as long as this object exists.
class RecordedLog {
  public:
    RecordedLog()
        : before(SetLogSink([this](LogLevel level, std::string_view message) {
              static constexpr const char* names[] = {"info: ", "warning: ", "error: "};
              lines.push_back(names[static_cast<int>(level)] + std::string(message));
          })) {}
    ~RecordedLog() { SetLogSink(std::move(before)); }
    RecordedLog(const RecordedLog&) = delete;

    // Returns the lines that were logged since the last call.
    std::vector<std::string> Take() { return std::exchange(lines, {}); }

  private:
    std::vector<std::string> lines;
    LogSink before;
};
