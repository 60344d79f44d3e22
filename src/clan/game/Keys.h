#pragma once

#include "foundation/base/PersistentTypes.h"
#include "server/client/AskedFor.h"

namespace Clan {

// Until then the player may not ask for lives again.
inline const PersistantDateTime ClanLifeRequestEndTime{"Clan_Start_Time_Of_Life_Request_Timer"};
inline const PersistantDateTime FriendsLifeRequestEndTime{"Friends_Start_Time_Of_Life_Request_Timer"};

// A player who has joined a team once gets no coins for the next one.
inline const PersistentBool HasReceivedTeamJoiningReward{"Clan_Has_Joined_A_Team_Before"};

// Set while the player founds a team. He pays for it once it exists.
inline const AskedFor<bool> OwnTeam{"Clan_AskedForOwnTeam"};
// Its name. "" if he has tried several, as any of them may exist. Former versions did not store it.
inline const AskedFor<std::string> OwnTeamName{"Clan_AskedForOwnTeamName"};

}  // namespace Clan
