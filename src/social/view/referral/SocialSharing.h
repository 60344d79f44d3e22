#pragma once

#include "kit/DateTime.h"
#include "runtime/device/Device.h"

// Opens the device's share sheet, and remembers when the player last shared something.
namespace SocialSharing {

// Where there is no share sheet, the text is copied instead, and the player is told so. Then it counts as shared.
void Share(const SharedContent& content, Delegate<ShareResult, std::string> onResult = {});

bool DoesEverSharingHappened();
DateTime GetLastShareTime();  // DateTime::Latest() if there was none

}  // namespace SocialSharing
