#pragma once

#include "ui/mainmenu/SkipScenarioOffer.h"
#include "ui/mainmenu/UpdateWelcomeController.h"

// What the main menu shows by itself and no other feature brings.
struct MainMenuServices {
    UpdateWelcomeController updateWelcome;
    SkipScenarioOffer skipScenarioOffer;
};
