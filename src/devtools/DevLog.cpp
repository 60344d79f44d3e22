/*
 * Puts itself in the log's path while it lives: it passes each message on, stores it, then tells
 * the listeners.
 */
#include "devtools/DevLog.h"

DevLog::DevLog() {
    former = SetLogSink([this](LogLevel level, std::string_view message) { Take(level, message); });
}

DevLog::~DevLog() { SetLogSink(std::move(former)); }

void DevLog::Take(LogLevel level, std::string_view message) {
    former(level, message);
    // A copy, because a listener that logs makes the list grow, which can move the stored line.
    const Line line = lines.emplace_back(level, std::string(message));
    if (isTelling) return;
    isTelling = true;
    Logged.Raise(line);
    isTelling = false;
}
