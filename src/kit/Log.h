#pragma once

#include <functional>
#include <string_view>

enum class LogLevel { Info, Warning, Error };

// The platform's log, for failures that no caller can handle. Messages with a tag go through DebugPro.
void PlatformLog(LogLevel level, std::string_view message);
inline void LogInfo(std::string_view message) { PlatformLog(LogLevel::Info, message); }
inline void LogWarning(std::string_view message) { PlatformLog(LogLevel::Warning, message); }
inline void LogError(std::string_view message) { PlatformLog(LogLevel::Error, message); }

// Sends all messages to `sink` instead of the standard error stream, and returns the former sink.
using LogSink = std::function<void(LogLevel, std::string_view)>;
LogSink SetLogSink(LogSink sink);
