#pragma once

#include <string>
#include <vector>

#include "foundation/base/ServiceLocator.h"
#include "kit/Log.h"
#include "kit/Signal.h"

// The game's log for the developer tools. It keeps every line since they were opened, and reports each new one. The
// former receiver of the log still gets it.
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
    Signal<Line> Logged;  // lines that a listener logs itself are kept, but not reported

  private:
    void Take(LogLevel level, std::string_view message);

    LogSink former;
    std::vector<Line> lines;
    bool isTelling = false;
};
