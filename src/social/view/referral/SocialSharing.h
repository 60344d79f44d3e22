#pragma once

#include "kit/DateTime.h"
#include "runtime/device/Device.h"

// The way to the device's share sheet. It remembers when the player has shared last.
namespace SocialSharing {

// Where there is no share sheet, the text is copied instead, and nothing counts as shared.
void Share(const SharedContent& content, Delegate<ShareResult, std::string> onResult = {});

bool DoesEverSharingHappened();
DateTime GetLastShareTime();  // the latest there is, before the first

}  // namespace SocialSharing
