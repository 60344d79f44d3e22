#pragma once

#include <string_view>

#include "ui/tutorial/ExternalTutorialManager.h"

namespace SeasonPass {

// What a look says of one of its screens; nothing when it has no tutorial for it.
ExternalTutorialSettings TutorialIn(std::string_view path);

// The first of the season's tutorials that a player comes to, in his first season, is shown even if he knows it from an
// earlier game.
void ResetTutorialsOnce(ExternalTutorialManager& tutorials);

}  // namespace SeasonPass
