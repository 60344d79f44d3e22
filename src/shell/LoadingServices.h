#pragma once

#include "board/engine/DynamicDifficultyManager.h"
#include "economy/view/shop/ShopServices.h"
#include "foundation/base/Provided.h"
#include "shell/Feature.h"
#include "social/client/FriendsService.h"
#include "ui/mainmenu/LongAbsenceGift.h"
#include "ui/menu/MainMenuButtonBoard.h"

// The services that are made while the loading screen shows, in this order, and stay for the run. Those of the start-up
// are there; who the player is, servers may still change.
class LoadingServices {
  public:
    struct Difficulty {
        Difficulty();
        Provided<DynamicDifficultyManager> manager;
    };

    struct SponsoredButton {
        SponsoredButton();
    };

    Feature<Difficulty> difficulty;
    Provided<MainMenuButtonBoard> buttonBoard;
    Feature<SponsoredButton> sponsoredButton;
    Feature<ShopServices> shop;
    Provided<FriendsService> friends;
    Feature<LongAbsenceGift> longAbsenceGift;
};
