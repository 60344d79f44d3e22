#pragma once

#include <string>
#include <vector>

#include "kit/Log.h"

// Takes every line of the log, whatever its level, while it lives.
class RecordedLog {
  public:
    RecordedLog()
        : before(SetLogSink([this](LogLevel level, std::string_view message) {
              static constexpr const char* names[] = {"info: ", "warning: ", "error: "};
              lines.push_back(names[static_cast<int>(level)] + std::string(message));
          })) {}
    ~RecordedLog() { SetLogSink(std::move(before)); }
    RecordedLog(const RecordedLog&) = delete;

    // What was logged since the last call.
    std::vector<std::string> Take() { return std::exchange(lines, {}); }

  private:
    std::vector<std::string> lines;
    LogSink before;
};
