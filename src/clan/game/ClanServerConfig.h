#pragma once

#include "foundation/base/PersistentTypes.h"
#include "kit/Describe.h"

namespace Clan {

// The clan's block of the server's document. Ask for the current one each time: a newer document changes it.
struct ClanServerConfig {
    static ClanServerConfig Current();

    bool isClanActive = false;  // whether there is a clan at all; it is asked when the game scene starts
    int unlockLevel = 36;       // the first level is 1
    int teamJoiningCoinRewardAmount = 500;
    int maxMembersCount = 30;
    int createTeamCoinCost = 2000;
    int maxHeartsToBeDonatedCount = 5;  // for one request
    int helpCoinAmount = 5;             // for giving a life
    float hoursToNextLifeRequest = 4;
    int serverUpdateRateInMinutes = 15;  // of the leaderboards

    void Describe(Fields& field);
};

// How far the player has come, and whether that is far enough for the clan.
namespace ClanUnlocknessUtilities {
int GetLastUnlockedLevel();  // the first level is 1
bool IsClanUnlocked();
}  // namespace ClanUnlocknessUtilities

// After asking for lives, the player has to wait before he may ask again, but never longer than usual, even if his
// clock was set back.
namespace LifeRequests {
void BeginWait(const PersistantDateTime& endTime, DateTime asked);
DateTime EndOfWait(const PersistantDateTime& endTime);
}  // namespace LifeRequests

}  // namespace Clan
