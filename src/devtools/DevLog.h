#pragma once

#include <string>
#include <vector>

#include "foundation/base/ServiceLocator.h"
#include "kit/Log.h"
#include "kit/Signal.h"

// The game's log as the developer tools see it: every line since they were opened, and word of each new one. What wrote
// the log before goes on writing it.
class DevLog : public virtual Service {
  public:
    struct Line {
        LogLevel level;
        std::string message;
    };

    DevLog();
    ~DevLog() override;

    const std::vector<Line>& Lines() const { return lines; }
    void Clear() { lines.clear(); }
    Signal<Line> Logged;  // what a listener logs itself is kept, but not told

  private:
    void Take(LogLevel level, std::string_view message);

    LogSink former;
    std::vector<Line> lines;
    bool isTelling = false;
};
