/*
 * Reads the clan's settings from the server's document, and works out from them whether the player
 * has come far enough and how long he waits between two requests for lives. Both ask for the
 * current settings at each call, so a newer document counts from then on.
 */
#include "clan/game/ClanServerConfig.h"

#include <algorithm>

#include "economy/GameProfiler.h"
#include "foundation/base/DeviceClock.h"
#include "kit/ValueType.h"
#include "server/ServerConfigManager.h"

namespace Clan {

namespace {

// The hours are a float, so parts of an hour count: 1.5 gives a wait of 90 minutes.
DateTime EndOfWaitSince(DateTime asked) {
    const std::chrono::duration<float, std::ratio<3600>> wait(ClanServerConfig::Current().hoursToNextLifeRequest);
    return asked + std::chrono::duration_cast<TimeSpan>(wait);
}

}  // namespace

ClanServerConfig ClanServerConfig::Current() {
    auto config = ServerConfig::Block<ClanServerConfig>("clanServerConfig");
    config.helpCoinAmount = std::max(config.helpCoinAmount, 0);          // helping must not cost coins
    config.createTeamCoinCost = std::max(config.createTeamCoinCost, 0);  // and a team of one's own must not bring any
    return config;
}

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

// The profile counts levels from 0 and the clan from 1. A stored 35 becomes 36, which just reaches
// an unlock level of 36.
int ClanUnlocknessUtilities::GetLastUnlockedLevel() { return Profile().LastUnlockedLevel() + 1; }

bool ClanUnlocknessUtilities::IsClanUnlocked() {
    return GetLastUnlockedLevel() >= ClanServerConfig::Current().unlockLevel;
}

void LifeRequests::BeginWait(const PersistantDateTime& endTime, DateTime asked) { endTime.Set(EndOfWaitSince(asked)); }

DateTime LifeRequests::EndOfWait(const PersistantDateTime& endTime) {
    // With a wait of 4 hours at 10:00, a stored end of 17:00 is replaced by 14:00. An earlier end,
    // even one in the past, is returned as it is.
    if (endTime.Get() > EndOfWaitSince(UtcNow())) BeginWait(endTime, UtcNow());
    return endTime.Get();
}

}  // namespace Clan
