#pragma once

#include <string_view>

#include "ui/tutorial/ExternalTutorialManager.h"

namespace SeasonPass {

// The settings of a tutorial. They are empty if there is none at this path.
ExternalTutorialSettings LoadTutorial(std::string_view path);

// Call this before starting a tutorial of the season. The very first call resets that tutorial, so that it is shown
// even if the player knows it from an earlier game. Later calls do nothing.
void ResetTutorialsOnce(ExternalTutorialManager& tutorials);

}  // namespace SeasonPass
