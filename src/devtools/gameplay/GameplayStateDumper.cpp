#include "devtools/gameplay/GameplayStateDumper.h"

#include <array>
#include <fmt/format.h>
#include <nlohmann/json.hpp>

#include "board/engine/Records.h"
#include "board/model/TileStack.h"
#include "board/model/components/LockState.h"
#include "board/view/screen/GameplayState.h"
#include "devtools/DevLog.h"
#include "kit/Json.h"
#include "kit/TypeName.h"

namespace {

using Ordered = nlohmann::ordered_json;

void AddLock(Ordered& locks, const CellStack& cellStack, Ptr<LockState> lock) {
    if (!lock || !lock->IsLocked()) return;
    const IntVector2 position = cellStack.Position();
    locks.push_back(fmt::format("({}, {}): {}", position.x, position.y, TypeName(*lock->GetKeyType())));
}

const char* NameOfLog(LogLevel level) {
    return std::array{"Log", "Warning", "Error"}.at(static_cast<std::size_t>(level));
}

}  // namespace

std::string DescribeGameplayState(const GameplayState& level) {
    GameplayController& controller = level.Controller();
    Ordered tileLocks = Ordered::array(), cellLocks = Ordered::array(), active = Ordered::array(),
            inputLocks = Ordered::array(), logs = Ordered::array();
    for (const CellStack& cellStack : controller.GetGameBoard().leftToRightTopDownCellStackArray) {
        if (cellStack.HasTileStack())
            AddLock(tileLocks, cellStack, cellStack.CurrentTileStack()->componentCache.lockState);
        AddLock(cellLocks, cellStack, cellStack.componentCache.lockState);
    }
    for (const IGameplaySystem* system : controller.ActiveSystems()) active.push_back(TypeName(typeid(*system)));
    const auto& input = *controller.SessionCenteredBlackBoard().GetComponent<InputControlData>();
    for (const std::type_info* lock : input.CurrentLocks()) inputLocks.push_back(TypeName(*lock));
    if (ServiceLocator::Has<DevLog>())
        for (const DevLog::Line& line : ServiceLocator::Find<DevLog>().Lines())
            logs.push_back(fmt::format("{}:{}\n", NameOfLog(line.level), line.message));
    return Ordered{{"LevelIndex", level.CurrentLevelIndex()},
                   {"TileLockStates", tileLocks},
                   {"CellLockStates", cellLocks},
                   {"ActiveSystem", active},
                   {"InputLocks", inputLocks},
                   {"Logs", logs}}
        .dump(-1, ' ', false, Ordered::error_handler_t::replace);
}
