#pragma once

#include "foundation/base/Provided.h"
#include "ui/mainmenu/SkipScenarioOffer.h"
#include "ui/mainmenu/UpdateMenuButton.h"
#include "ui/mainmenu/UpdateWelcomeController.h"

// Things that the main menu shows by itself, and that belong to no other feature.
struct MainMenuServices {
    Provided<UpdateWelcomeController> updateWelcome;
    SkipScenarioOffer skipScenarioOffer;
    Provided<UpdateCheck> updateCheck;
};
