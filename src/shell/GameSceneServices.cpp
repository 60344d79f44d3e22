#include "shell/GameSceneServices.h"

#include "economy/GameProfiler.h"
#include "economy/RainbowCountResetter.h"
#include "foundation/base/Authored.h"
#include "kit/ValueType.h"
#include "server/ServerConfigManager.h"

GameSceneServices::Levels::Levels()
    : doubleRainbow(ServerConfig::Block<DoubleRainbowConfig>("doubleRainbowConfig"),
                    Question<int>(Profile(), &GameProfiler::LastUnlockedLevel)),
      tiles(Question<bool>(*doubleRainbow, &DoubleRainbowManager::IsDoubleRainbowActive)) {}

GameSceneServices::Corrections::Corrections() {
    const TaskManager& tasks = Tasks();
    const int givingTask = Authored<RainbowCountResetterSettings>().wronglyGivenRainbowTask;
    RainbowCountResetter::Start(tasks.IsTaskDone(tasks.Task(givingTask)));
}
