#pragma once

#include <string>

#include "clan/client/RequestController.h"

class Node;

namespace Clan {

// Tells the player what went wrong: in the server's words if it refused something, otherwise in the game's own.
namespace ClanErrorUtilities {

std::string ExtractErrorMessage(const ClanFailureResponse& error);
void OpenErrorConfirmPopup(const ClanFailureResponse& error);
// Shows the error for a moment, over the given place on a screen.
void ShowAnimatedError(const ClanFailureResponse& error, Node& parent);
void ShowAnimatedError(const std::string& errorText, Node& parent);

}  // namespace ClanErrorUtilities

}  // namespace Clan
