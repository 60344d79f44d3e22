#pragma once

#include <string_view>

#include "kit/Type.h"

class BrisquelLogsActivenessConfig;

// The base of all log tags. Each feature declares its own tag beside its code and registers it:
//
//     const Named<MapLogTag, LogTag> named("MapLogTag");
struct LogTag {};
struct ScenarioLogTag : LogTag {};
struct ServerLogTag : LogTag {};

enum class LogType { InfoLog, WarningLog, ErrorLog, ExceptionLog };

// The game's own log lines: "title | message". The configuration gives every tag its title and says which of its lines
// are dropped; exceptions never are.
class DebugPro {
  public:
    DebugPro() = delete;

    // Adds the tags that the configuration lacks, then uses it. Lines logged before this call have no title.
    static void Setup(BrisquelLogsActivenessConfig& config);

    template <class TTag>
    static void LogInfo(std::string_view message) {
        Log(TypeOf<TTag>(), LogType::InfoLog, message);
    }
    template <class TTag>
    static void LogWarning(std::string_view message) {
        Log(TypeOf<TTag>(), LogType::WarningLog, message);
    }
    template <class TTag>
    static void LogError(std::string_view message) {
        Log(TypeOf<TTag>(), LogType::ErrorLog, message);
    }
    template <class TTag>
    static void LogException(std::string_view message) {
        Log(TypeOf<TTag>(), LogType::ExceptionLog, message);
    }

    static void Log(const Type& tag, LogType type, std::string_view message);
    static void Log(LogType type, std::string_view message);  // without a tag: the message is logged as it is
};
