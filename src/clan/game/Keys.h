#pragma once

#include "foundation/base/PersistentTypes.h"

namespace Clan {

// Until then the player may not ask for lives again.
inline const PersistantDateTime ClanLifeRequestEndTime{"Clan_Start_Time_Of_Life_Request_Timer"};
inline const PersistantDateTime FriendsLifeRequestEndTime{"Friends_Start_Time_Of_Life_Request_Timer"};

// Who has joined a team once gets nothing for the next one.
inline const PersistentBool HasReceivedTeamJoiningReward{"Clan_Has_Joined_A_Team_Before"};

}  // namespace Clan
