#pragma once

#include "clan/client/ClanController.h"

namespace Clan::ClanJoiningHandler {

// If the player is let in at once, an OnTeamInstantlyJoinedEvent follows. In other teams somebody has to accept him.
void TryJoiningTeam(const std::string& teamId, Delegate<> onRequestedToJoin, OnFail onFail);

// Gives the coins for the first team that the player joins, once. If he has founded the team he gets none, and pays for
// it if he has not done so yet.
void TryToGiveReward();
bool IsInOwnTeam();  // whether he is in the team that he last asked to found
void PayForOwnTeam();

}  // namespace Clan::ClanJoiningHandler
