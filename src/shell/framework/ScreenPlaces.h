#pragma once

#include "shell/framework/GameState.h"

// Where the player is, for analytics: what the open screens report about themselves, the topmost first. If they report
// nothing, as most lobbies do, the names are those of the main menu, and the level's type is that of the campaign.
namespace ScreenPlaces {

ResourcePort Port();      // {"Misc", "NotTracked"} if no screen reports one
std::string InShop();     // begins the names of what the main shop sells
std::string InAdverts();  // ends the names of adverts
std::string LevelType();  // of the screen below all popups; "ResultNone" if there is none

}  // namespace ScreenPlaces
