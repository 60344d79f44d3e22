#pragma once

#include "foundation/base/Provided.h"
#include "ui/mainmenu/SkipScenarioOffer.h"
#include "ui/mainmenu/UpdateMenuButton.h"
#include "ui/mainmenu/UpdateWelcomeController.h"

// What the main menu shows by itself and no other feature brings.
struct MainMenuServices {
    Provided<UpdateWelcomeController> updateWelcome;
    SkipScenarioOffer skipScenarioOffer;
    Provided<UpdateCheck> updateCheck;
};
