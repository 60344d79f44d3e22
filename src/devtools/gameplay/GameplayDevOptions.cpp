#include "devtools/gameplay/GameplayDevOptions.h"

#include <algorithm>
#include <fmt/format.h>

#include "board/engine/GoalTracker.h"
#include "board/engine/LevelStoppingSystem.h"
#include "board/engine/QueryUtilities.h"
#include "board/engine/Records.h"
#include "board/model/TileStack.h"
#include "board/model/components/LockState.h"
#include "board/view/screen/GameplayState.h"
#include "devtools/gameplay/BoardOverlays.h"
#include "devtools/gameplay/GameplayStateDumper.h"
#include "devtools/gameplay/OpenLevelsConsecutivelyTool.h"
#include "economy/GameProfiler.h"
#include "kit/Log.h"
#include "kit/TypeName.h"
#include "runtime/device/Device.h"
#include "runtime/scene/Scenes.h"
#include "shell/data/LevelManager.h"
#include "shell/framework/GameManager.h"
#include "ui/transitions/GameTransitionManager.h"

const Named<GameplayDevOptions, DevelopmentOptionsDefinition> named("Zoror3.Development.DevOptions.GameplayDevOptions");

namespace {

// Throws when no level is played.
GameplayState& Level() { return *As<GameplayState>(GameManager::Instance()->CurrentState()); }
GameplayController& Controller() { return Level().Controller(); }

void LoadCurrentLevel() {
    const int index = Profile().LastUnlockedLevel();
    const Ptr<BoardConfig> level = ServiceLocator::Find<LevelManager>().GetLevelConfig(index);
    Transitions().GoToLevel(*level, index);
}

void LoadNext() {
    GameplayDevOptions::SetLevel(Profile().LastUnlockedLevel() + 1);
    LoadCurrentLevel();
}

void LoadPrevious() {
    GameplayDevOptions::SetLevel(Profile().LastUnlockedLevel() - 1);
    LoadCurrentLevel();
}

// Makes the next frame count as a move of the player, so that the level's costs are paid.
void ConsumeLevelResources() {
    Ptr<TileStack> last;
    for (const CellStack& square : Controller().GetGameBoard().leftToRightTopDownCellStackArray)
        if (square.HasTileStack()) last = square.CurrentTileStack();
    Controller().FrameCenteredBlackBoard().GetComponent<SuccessfulUserActivationData>()->targets.push_back(last);
}

void SetRemainingMoves(int moveAmount) {
    const auto moves = Controller().GetSystem<LevelStoppingSystem>()->FindStoppingCondition<MovementStopCondition>();
    Controller().FrameCenteredBlackBoard().GetComponent<MovesToAddData>()->amount =
        moveAmount - moves->RemainingMovements();
}

void SetRemainingGoals(int amount) {
    for (GoalTracker* goal : Controller().GetSystem<LevelStoppingSystem>()->AllGoals())
        goal->SetRemainingAmount(amount);
}

void ForceLose() {
    ConsumeLevelResources();
    SetRemainingMoves(0);
}

void ForceWin() {
    constexpr int growth = 99;  // more than the honey and ivy that grow with this move, and count for the goals, too
    ConsumeLevelResources();
    SetRemainingGoals(-growth);
}

void CopyGameplayState() { ServiceLocator::Find<Device>().SetClipboard(DescribeGameplayState(Level())); }

void LogLock(std::string_view what, const LockState& lock) {
    LogInfo(fmt::format("{} is locked by {}", what, lock.IsLocked() ? TypeName(*lock.GetKeyType()) : ""));
}

void LogLocks() {
    for (const CellStack& square : Controller().GetGameBoard().leftToRightTopDownCellStackArray) {
        const std::string place = fmt::format("({}, {})", square.Position().x, square.Position().y);
        if (square.HasTileStack() && !QueryUtilities::IsFree(*square.CurrentTileStack()))
            LogLock("Tile in " + place, *square.CurrentTileStack()->componentCache.lockState);
        if (!QueryUtilities::IsFree(square)) LogLock("CellStack in " + place, *square.componentCache.lockState);
    }
}

void LogItemLock(int x, int y) {
    const std::string place = fmt::format("({},{})", x, y);
    const Ptr<CellStack> square = Controller().GetGameBoard().GetCellStackBoard()[{x, y}];
    if (!square) return LogInfo("There is no square at " + place);
    LogLock("CellStack at " + place, *square->componentCache.lockState);
    if (square->HasTileStack()) LogLock("TileStack at " + place, *square->CurrentTileStack()->componentCache.lockState);
}

void LoadLevelsConsecutively(int startLevel, int finishLevel, float intervalTime) {
    Scenes::Find<OpenLevelsConsecutivelyTool>()->StartLoading(startLevel, finishLevel, intervalTime);
}

void StopConsecutiveLevelLoading() { Scenes::Find<OpenLevelsConsecutivelyTool>()->StopLoading(); }

}  // namespace

void GameplayDevOptions::SetLevel(int index) {
    const int last = ServiceLocator::Find<LevelManager>().TotalLevels() - 1;
    Profile().SetLastUnlockedLevel(std::clamp(index, 0, last));
}

void GameplayDevOptions::LoadLevel(int level) {
    SetLevel(level - 1);
    LoadCurrentLevel();
}

void GameplayDevOptions::Describe(DevOptions& option) {
    option.Group("Gameplay", 7);
    option("Load Level", LoadLevel, "level").Closes().In(DevOptionColor::Cyan);
    option("Load Next", LoadNext).Keys("LeftShift+N");
    option("Load Previous", LoadPrevious).Keys("LeftShift+B");
    option("Reload Level", LoadCurrentLevel).Keys("LeftShift+P");
    option("Force Lose", ForceLose).Closes().In(DevOptionColor::Yellow);
    option("Force Win", ForceWin).Closes().In(DevOptionColor::Yellow);
    option("Set Remaining Moves", SetRemainingMoves, "moveAmount");
    option("Set Remaining Goals", SetRemainingGoals, "amount");
    option("Load Levels Consecutively", LoadLevelsConsecutively, "startLevel", "finishLevel", "intervalTime");
    option("Stop Consecutive Level Loading", StopConsecutiveLevelLoading);
    option("Copy Gameplay State", CopyGameplayState);
    option("Log Locks", LogLocks);
    option("Toggle Downward Flow", BoardOverlay::Toggle<DownwardFlowPresenter>);
    option("Log Item Lock", LogItemLock, "x", "y");
    option("Toggle Tile Indices", BoardOverlay::Toggle<CellIndicesPresenter>);
}
