#pragma once

#include "board/engine/DynamicDifficultyManager.h"
#include "economy/view/shop/ShopServices.h"
#include "foundation/base/Provided.h"
#include "liveops/core/LiveOpsServices.h"
#include "map/people/PeopleServices.h"
#include "server/cloud/CloudServices.h"
#include "server/profile/UserManagementServices.h"
#include "shell/Feature.h"
#include "social/client/FriendsService.h"
#include "ui/mainmenu/LongAbsenceGift.h"
#include "ui/menu/MainMenuButtonBoard.h"

// The services that are made while the loading screen shows, in this order, and stay for the run. They can use those of
// StartUp, but must expect that a server still changes who the player is.
class LoadingServices {
  public:
    struct Difficulty {
        Difficulty();
        Provided<DynamicDifficultyManager> manager;
    };

    // The main menu's button for one of the maker's own adverts.
    struct SponsoredButton {
        SponsoredButton();
    };

    Feature<Difficulty> difficulty;
    Provided<MainMenuButtonBoard> buttonBoard;
    Feature<SponsoredButton> sponsoredButton;
    Feature<ShopServices> shop;
    Feature<UserManagementServices> userManagement;
    Feature<CloudSaveServices> cloudSave;
    Feature<GiftServices> gifts;
    Provided<FriendsService> friends;
    Feature<PeopleServices> people;
    Feature<LongAbsenceGift> longAbsenceGift;
    Feature<LiveOpsServices> liveOps;
};
