#include <gmock/gmock.h>

#include "foundation/base/BrisquelLogsActivenessConfig.h"
#include "foundation/base/DebugPro.h"
#include "tests/support/RecordedLog.h"

namespace {

using testing::ElementsAre;

struct GardenLogTag : LogTag {};
struct UnnamedLogTag : LogTag {};

TEST(DebugPro, LogTagsAddTitlesAndFilterLevels) {
    Types::All().Add<GardenLogTag, LogTag>("Tests.GardenLogTag");
    RecordedLog log;
    BrisquelLogsActivenessConfig config;
    config.logTagsConfigs = {
        {.type = "Tests.GoneLogTag", .logTitle = "Gone"},
        {.type = "Tests.GardenLogTag", .logTitle = "Garden", .shouldSendInfoLog = false},
    };
    DebugPro::Setup(config);
    DebugPro::LogInfo<GardenLogTag>("a rose");
    DebugPro::LogWarning<GardenLogTag>("a weed");
    DebugPro::LogInfo<ServerLogTag>("hello");
    DebugPro::LogInfo<UnnamedLogTag>("bare");
    EXPECT_THAT(log.Take(), ElementsAre("warning: Garden | a weed", "info: ServerLogTag | hello",
                                        testing::AllOf(testing::StartsWith("warning: LogTag Of Type "),
                                                       testing::HasSubstr("UnnamedLogTag is not added to logs config")),
                                        "info: bare"));

    for (LogTagConfig& entry : config.logTagsConfigs)
        entry.shouldSendInfoLog = entry.shouldSendWarningLog = entry.shouldSendErrorLog = false;
    DebugPro::Setup(config);
    DebugPro::LogError<GardenLogTag>("a thorn");
    DebugPro::LogException<GardenLogTag>("a storm");
    EXPECT_THAT(log.Take(), ElementsAre("error: Garden | a storm"));
}

}  // namespace
