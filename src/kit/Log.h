#pragma once

#include <functional>
#include <string_view>

enum class LogLevel { Info, Warning, Error };

// The platform's log: what fails where nobody can act on it is said here. Messages under a tag go through DebugPro.
void PlatformLog(LogLevel level, std::string_view message);
inline void LogInfo(std::string_view message) { PlatformLog(LogLevel::Info, message); }
inline void LogWarning(std::string_view message) { PlatformLog(LogLevel::Warning, message); }
inline void LogError(std::string_view message) { PlatformLog(LogLevel::Error, message); }

// Takes the place of writing to the standard error stream; gives back what stood there before.
using LogSink = std::function<void(LogLevel, std::string_view)>;
LogSink SetLogSink(LogSink sink);
