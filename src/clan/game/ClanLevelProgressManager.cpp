#include "clan/game/ClanLevelProgressManager.h"

#include <fmt/format.h>

#include "clan/game/ClanLogTag.h"
#include "clan/game/ClanServerConfig.h"

namespace Clan {

void ClanLevelProgressManager::UpdateLevel() {
    const int level = ClanUnlocknessUtilities::GetLastUnlockedLevel();
    const auto tell = [level] {
        DebugPro::LogInfo<ClanLogTag>(fmt::format("Clan Level Successfully Updated to {}", level));
    };
    users.UpdateLevel(level, {*this, tell}, {});
}

}  // namespace Clan
