#include "devtools/gameplay/OpenLevelsConsecutivelyTool.h"

#include <fmt/format.h>

#include "devtools/gameplay/GameplayDevOptions.h"
#include "kit/Log.h"
#include "kit/Type.h"

const Named<OpenLevelsConsecutivelyTool, Base> named("OpenLevelsConsecutivelyTool");

void OpenLevelsConsecutivelyTool::StartLoading(int startLevel, int finishLevel, float intervalTime) {
    StopRoutines();
    isLoadingStarted = true;
    StartRoutine(LoadLevels(startLevel, finishLevel, intervalTime));
}

Routine OpenLevelsConsecutivelyTool::LoadLevels(int startLevel, int finishLevel, float intervalTime) {
    for (int level = startLevel; level <= finishLevel && isLoadingStarted; ++level) {
        LogInfo(fmt::format("----- Level {} -----", level));
        try {
            GameplayDevOptions::LoadLevel(level);
        } catch (const std::exception& failure) {
            LogError(fmt::format("Level {} does not open: {}", level, failure.what()));
        }
        co_await Seconds(intervalTime);
    }
    isLoadingStarted = false;
    LogInfo("---------- Level Loading Finished ----------");
}
