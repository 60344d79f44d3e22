#pragma once

#include "shell/framework/GameState.h"

// Where the player is, for those who measure the game: what the open screens say of themselves, the topmost first. One
// that says nothing, as most lobbies, lies on the way from the main menu to the campaign.
namespace ScreenPlaces {

ResourcePort Port();      // {"Misc", "NotTracked"} when none says it
std::string InShop();     // what the main shop sells is told with the way that led there
std::string InAdverts();  // and so is what adverts bring
std::string LevelType();  // of the screen below all popups; "ResultNone" without one

}  // namespace ScreenPlaces
