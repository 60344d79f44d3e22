#pragma once

#include "clan/client/ClanController.h"

namespace Clan::ClanJoiningHandler {

// Who is let in at once hears it by OnTeamInstantlyJoinedEvent; in other teams somebody has to accept the player.
void TryJoiningTeam(const std::string& teamId, Delegate<> onRequestedToJoin, OnFail onFail);

// For the first team that a player joins, once. Who has founded it gets nothing, and pays if he has not done so yet.
void TryToGiveReward();
void PayForOwnTeam();

}  // namespace Clan::ClanJoiningHandler
