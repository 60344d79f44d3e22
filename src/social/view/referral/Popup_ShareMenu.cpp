/*
 * Builds the invitation text and sends it to the app that the player picks. Setup() prepares the
 * text and keeps the callback; the button methods differ only in the Channel they pass to
 * ShareOn(), which adds the optional GIF, closes the popup and starts the sharing. The result
 * arrives later, in a callback that works on copies and not on the popup. ReferralShareMenu is the
 * entry for callers that know only the ShareMenu interface.
 */
#include "social/view/referral/Popup_ShareMenu.h"

#include "analytics/AnalyticsManager.h"
#include "analytics/ReferralEvents.h"
#include "foundation/base/StoreFunctionalityManager.h"
#include "foundation/platform/GeneralUtilities.h"
#include "kit/ValueType.h"
#include "shell/framework/GameManager.h"
#include "shell/framework/Localization.h"
#include "social/view/referral/SocialSharing.h"

const Named<Popup_ShareMenu, GameState> named("Popup_ShareMenu");
const Named<SettingsConfigurer<ShareMenuSettings>, AuthoredConfiguration> namedSettings("ShareMenuConfigurer");

// Names the target of a share. `name` goes to analytics; the package and class go to the device
// and stay empty where none is given, as for "General".
struct Popup_ShareMenu::Channel {
    std::string_view name;
    const char* appPackage = "";
    const char* appClass = "";
};

void ShareMenuSettings::Describe(Fields& field) { field("shareGifStreamingPath", shareGifStreamingPath); }

void Popup_ShareMenu::Setup(const std::string& referralCode, std::string_view caller, bool isRewarded,
                            Delegate<bool> newOnShared) {
    // The localized term receives the code first and the page's address second, so translations
    // must keep to these two arguments.
    text = Localized(shareDescription, referralCode, ServiceLocator::Find<StoreFunctionalityManager>().GamePageURL());
    callerName = caller;
    rewardHintBoxObject->SetActive(isRewarded);
    onShared = std::move(newOnShared);
}

void Popup_ShareMenu::ShareOnWhatsapp() { ShareOn({"Whatsapp", "com.whatsapp"}); }
void Popup_ShareMenu::ShareOnTelegram() {
    ShareOn({"Telegram", "org.telegram.messenger", "org.telegram.ui.LaunchActivity"});
}
void Popup_ShareMenu::ShareOnInstagram() { ShareOn({"Instagram", "com.instagram.android"}); }
void Popup_ShareMenu::GeneralShare() { ShareOn({"General"}); }

// The popup closes before the player has chosen a friend, so the callback belongs to the ShareMenu service.
void Popup_ShareMenu::ShareOn(const Channel& channel) {
    Device& device = ServiceLocator::Find<Device>();
    // Captures copies of the callback and the caller's name, because the popup's members may be
    // gone when the result comes. `name` is a view, which stays valid because the channels are
    // named by string literals.
    const auto tell = [&device, onShared = onShared, caller = callerName, name = channel.name](ShareResult result,
                                                                                               const std::string&) {
        // The caller hears true only if the content was shared and the device is online. Analytics
        // gets the share result alone, so a share made offline gives false here and true there.
        onShared(result == ShareResult::Shared && device.IsOnline());
        AnalyticsManager::SendEvent(AnalyticsData_Referral_SharingResult(result == ShareResult::Shared, caller, name));
    };
    SharedContent content{.text = text, .appPackage = channel.appPackage, .appClass = channel.appClass};
    const std::string gif = Authored<ShareMenuSettings>().shareGifStreamingPath;
    // The GIF is an extra: with no path set, or if the file cannot be extracted, the text is
    // shared without it.
    if (!gif.empty())
        if (const auto file = GeneralUtilities::ExtractStreamingAssetFilePath(gif, device.DataFolder()))
            content.files.push_back(*file);
    Back();
    SocialSharing::Share(content, {ServiceLocator::Find<ShareMenu>(), tell});
}

void Popup_ShareMenu::Back() {
    AnalyticsManager::SendEvent(AnalyticsData_Referral_SharingResult(false, callerName, "Nothing"));
    GameState::Back();
}

void Popup_ShareMenu::Describe(Fields& field) {
    GameState::Describe(field);
    field("shareDescription", shareDescription);
    field("rewardHintBoxObject", rewardHintBoxObject);
    field.Call("ShareOnWhatsapp", &Popup_ShareMenu::ShareOnWhatsapp);
    field.Call("ShareOnTelegram", &Popup_ShareMenu::ShareOnTelegram);
    field.Call("ShareOnInstagram", &Popup_ShareMenu::ShareOnInstagram);
    field.Call("GeneralShare", &Popup_ShareMenu::GeneralShare);
}

void ReferralShareMenu::Open(const std::string& code, const ShareSegment& caller, bool isRewarded,
                             Delegate<bool> onShared) {
    GameManager::Instance()->OpenPopup<Popup_ShareMenu>(code, caller.Name(), isRewarded, std::move(onShared));
}
