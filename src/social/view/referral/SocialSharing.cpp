/*
 * Passes content to the device and falls back to the clipboard. One stored time serves both
 * queries, with 0 meaning that nothing was shared.
 */
#include "social/view/referral/SocialSharing.h"

#include "foundation/base/DeviceClock.h"
#include "foundation/base/PersistentTypes.h"
#include "shell/framework/GameManager.h"
#include "shell/framework/Localization.h"
#include "ui/popups/Popup_ConfirmBox.h"

namespace {
const PersistentLong lastShareTime("LastShareTime");  // as DateTime::FileTime()
}  // namespace

void SocialSharing::Share(const SharedContent& content, Delegate<ShareResult, std::string> onResult) {
    // Written before the result is known, so an attempt that the player cancels also counts as the
    // last share.
    lastShareTime.Set(UtcNow().FileTime());
    Device& device = ServiceLocator::Find<Device>();
    if (device.Share(content, onResult)) return;
    if (!device.SetClipboard(content.text)) return onResult(ShareResult::NotShared, "");
    // Success is reported from the message's callback, not at the moment of copying.
    Popup_ConfirmBox::Tell(Localized("Message/ReferralMarketing/Copied"),
                           {*GameManager::Instance(), [onResult] { onResult(ShareResult::Shared, ""); }});
}

bool SocialSharing::DoesEverSharingHappened() { return lastShareTime.Get() != 0; }

DateTime SocialSharing::GetLastShareTime() {
    return DoesEverSharingHappened() ? DateTime::FromFileTime(lastShareTime.Get()) : DateTime::Latest();
}
