#include "clan/game/ClanServerConfig.h"

#include "economy/GameProfiler.h"
#include "kit/ValueType.h"
#include "server/ServerConfigManager.h"

namespace Clan {

ClanServerConfig ClanServerConfig::Current() { return ServerConfig::Block<ClanServerConfig>("clanServerConfig"); }

void ClanServerConfig::Describe(Fields& field) {
    field("isClanActive", isClanActive);
    field("unlockLevel", unlockLevel);
    field("teamJoiningCoinRewardAmount", teamJoiningCoinRewardAmount);
    field("maxMembersCount", maxMembersCount);
    field("createTeamCoinCost", createTeamCoinCost);
    field("maxHeartsToBeDonatedCount", maxHeartsToBeDonatedCount);
    field("helpCoinAmount", helpCoinAmount);
    field("hoursToNextLifeRequest", hoursToNextLifeRequest);
    field("serverUpdateRateInMinutes", serverUpdateRateInMinutes);
}

int ClanUnlocknessUtilities::GetLastUnlockedLevel() {
    return ServiceLocator::Find<GameProfiler>().LastUnlockedLevel() + 1;
}

bool ClanUnlocknessUtilities::IsClanUnlocked() {
    return GetLastUnlockedLevel() >= ClanServerConfig::Current().unlockLevel;
}

}  // namespace Clan
