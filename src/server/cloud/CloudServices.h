/*
 * Bundles the services for cloud saves and for gifts, so that whoever holds one of these structs
 * keeps its services together.
 */
#pragma once

#include "foundation/base/Provided.h"
#include "server/cloud/gifts/Popup_GiftCode.h"
#include "server/cloud/gifts/PushMessageGifts.h"
#include "server/cloud/save/AccountPage.h"
#include "server/cloud/save/CloudSaveAutomaticSavingService.h"
#include "server/cloud/save/CloudSaveMessages.h"
#include "server/cloud/save/PlayerSaveBackupService.h"

// Saves the player's game outside the device.
struct CloudSaveServices {
    // Must stay first: members are built in the order of their declaration, and the others take
    // this service or its handlers in their initializers.
    Provided<CloudSaveService> cloudSave;
    Provided<PlayerSaveBackupService> backups{cloudSave->Handlers()};
    Provided<CloudSaveAutomaticSavingService> automaticSaving{*cloudSave};
    Provided<AccountActions> accountActions{*cloudSave};
    CloudSaveMessenger messenger{*cloudSave};
};

// Gifts that come from outside the game.
struct GiftServices {
    Provided<GiftCodeController> giftCodes;
    Provided<GiftCodePresentation> giftCodePresentation;
    FirebaseNotificationGiftHelper pushMessageGifts;
};
