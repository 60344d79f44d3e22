#include "clan/game/ClanLevelProgressManager.h"

#include <fmt/format.h>

#include "clan/game/ClanLogTag.h"
#include "clan/game/ClanServerConfig.h"
#include "foundation/base/TimeScheduler.h"

namespace Clan {

void ClanLevelProgressManager::UpdateLevel() {
    const int level = ClanUnlocknessUtilities::GetLastUnlockedLevel();
    const auto tell = [level] {
        DebugPro::LogInfo<ClanLogTag>(fmt::format("Clan Level Successfully Updated to {}", level));
    };
    users.UpdateLevel(level, {*this, tell}, {});
}

// While another player's game is restored, his level arrives before he does. A frame later it is no longer sent for the
// former player.
void ClanLevelProgressManager::OnLevelChanged() {
    ServiceLocator::Find<TimeScheduler>().Schedule(0, {*this, &ClanLevelProgressManager::UpdateLevel});
}

}  // namespace Clan
