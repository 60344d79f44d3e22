#pragma once

#include <string>

#include "clan/client/RequestController.h"

class Node;

namespace Clan {

// How the player hears what went wrong: the server's own words when it refused something, else ours.
namespace ClanErrorUtilities {

std::string ExtractErrorMessage(const ClanFailureResponse& error);
void OpenErrorConfirmPopup(const ClanFailureResponse& error);
// For a moment, over that place of a screen.
void ShowAnimatedError(const ClanFailureResponse& error, Node& parent);
void ShowAnimatedError(const std::string& errorText, Node& parent);

}  // namespace ClanErrorUtilities

}  // namespace Clan
