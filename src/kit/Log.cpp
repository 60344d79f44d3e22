/*
 * Passes log messages to one replaceable sink, which writes to standard error unless SetLogSink
 * has set another.
 */
#include "kit/Log.h"

#include <cstdio>
#include <utility>

namespace {

void WriteToStandardError(LogLevel level, std::string_view message) {
    static constexpr const char* names[] = {"info", "warning", "error"};
    std::fprintf(stderr, "%s: %.*s\n", names[static_cast<int>(level)], static_cast<int>(message.size()),
                 message.data());
}

LogSink& CurrentSink() {
    // Made on first use, so messages logged during static initialization find a sink.
    static LogSink sink = WriteToStandardError;
    return sink;
}

}  // namespace

void PlatformLog(LogLevel level, std::string_view message) { CurrentSink()(level, message); }

LogSink SetLogSink(LogSink sink) {
    // An empty sink restores the default.
    if (!sink) sink = WriteToStandardError;
    return std::exchange(CurrentSink(), std::move(sink));
}
