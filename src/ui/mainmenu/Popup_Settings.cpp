#include "ui/mainmenu/Popup_Settings.h"

#include "analytics/AnalyticsManager.h"
#include "analytics/PlayerEvents.h"
#include "economy/GameProfiler.h"
#include "foundation/base/Authored.h"
#include "foundation/platform/DeviceService.h"
#include "kit/Text.h"
#include "kit/Type.h"
#include "kit/ValueType.h"
#include "runtime/scene/Scenes.h"
#include "server/IUserProfile.h"
#include "server/ServerConfigManager.h"
#include "server/cloud/gifts/Popup_GiftCode.h"
#include "server/cloud/save/AccountPage.h"
#include "shell/framework/GameManager.h"
#include "shell/framework/Localization.h"
#include "shell/framework/MusicManager.h"
#include "ui/film/IntroVideoPlayer.h"
#include "ui/language/Popup_LanguageSelection.h"
#include "ui/notifications/NotificationService.h"
#include "ui/popups/Popup_Credits.h"
#include "ui/popups/Popup_PrivacyPolicy.h"

const Named<Popup_Settings, GameState> namedSettings("Popup_Settings");
const Named<NotificationSettingsController, Base> namedNotifications(
    "Zoror3.Presentation.NotificationSettingsController");

namespace {

// Which buttons a version of the game has.
struct SettingsButtons {
    void Describe(Fields& field) {
        field("privacyPolicyActive", privacyPolicyActive);
        field("deleteAccountActive", deleteAccountActive);
    }
    bool privacyPolicyActive = true;
    bool deleteAccountActive = true;
};
const Named<SettingsConfigurer<SettingsButtons>, AuthoredConfiguration> namedButtons("SettingsConfigurer");

std::string LinkTo(std::string_view name) { return ServerConfig::Block<std::string>(name); }
void OpenPage(std::string_view name) { ServiceLocator::Find<Device>().OpenLink(LinkTo(name)); }

MusicManager& Music() { return *Scenes::Find<MusicManager>(); }

}  // namespace

void Popup_Settings::OnCreated() {
    OpenTab(0);
    if (ServiceLocator::Has<IUserProfile>())
        userIdText->SetText(Localized("UI/Settings/UserId",
                                      Replaced(ServiceLocator::Find<IUserProfile>().GlobalUserId(), "DEVICE_ID_", "")));
    supportButton->SetActive(!LinkTo("SupportLink").empty());
    merchShopButton->SetActive(!LinkTo("merchShopLink").empty());
    const SettingsButtons buttons = Authored<SettingsButtons>();
    privacyPolicyButton->SetActive(buttons.privacyPolicyActive);
    deleteButton->SetActive(buttons.deleteAccountActive);
    UpdateGui();
}

void Popup_Settings::OpenTab(int index) {
    for (int i = 0; i < std::ssize(tabs); ++i) {
        tabs[i].button->SetSprite(i == index ? activeTabSprite : deActiveTabSprite);
        tabs[i].page->SetActive(i == index);
    }
}

void Popup_Settings::OpenAccountTab() {
    for (int i = 0; i < std::ssize(tabs); ++i)
        if (tabs[i].page->Find<AccountPage>(Search::Everything)) OpenTab(i);
}

void Popup_Settings::UpdateGui() {
    musicCrossSceneNode->SetActive(!Music().IsMusicOn());
    fxCrossSceneNode->SetActive(!Music().IsFxOn());
}

void Popup_Settings::OnMusicButtonClick() {
    Music().SetMusicOn(!Music().IsMusicOn());
    UpdateGui();
}

void Popup_Settings::OnFxButtonClick() {
    Music().SetFxOn(!Music().IsFxOn());
    UpdateGui();
}

void Popup_Settings::OnLanguageSelectionClick() { GameManager::Instance()->OpenPopup<Popup_LanguageSelection>(); }
void Popup_Settings::OnPrivacyPolicyButtonClick() {
    GameManager::Instance()->OpenPopup<Popup_PrivacyPolicy>(false, Delegate<bool>());
}
void Popup_Settings::OnSupportButtonClick() { OpenPage("SupportLink"); }
void Popup_Settings::OnMerchShopButtonClick() {
    const bool hasPaid = Profile().PurchaseCount() > 0;
    AnalyticsManager::SendEvent(Fact(hasPaid ? "MerchButton:Paying" : "MerchButton:NonPaying"));
    OpenPage("merchShopLink");
}
void Popup_Settings::OnCreditsButtonClick() { GameManager::Instance()->OpenPopup<Popup_Credits>(); }
void Popup_Settings::OnCinematicClipPlayClick() { ServiceLocator::Find<IntroVideoPlayer>().Play(); }

void Popup_Settings::OnGiftCode() {
    GameManager::Instance()->OpenPopup<Popup_GiftCode>(Delegate<>(*this, &Popup_Settings::Close));
}

void Popup_Settings::Tab::Describe(Fields& field) {
    field("button", button);
    field("page", page);
}

void Popup_Settings::Describe(Fields& field) {
    GameState::Describe(field);
    field("tabs", tabs);
    field("activeTabSprite", activeTabSprite);
    field("deActiveTabSprite", deActiveTabSprite);
    field("musicCrossSceneNode", musicCrossSceneNode);
    field("fxCrossSceneNode", fxCrossSceneNode);
    field("supportButton", supportButton);
    field("merchShopButton", merchShopButton);
    field("privacyPolicyButton", privacyPolicyButton);
    field("deleteButton", deleteButton);
    field("userIdText", userIdText);
    field.Call("OpenTab", &Popup_Settings::OpenTab);
    field.Call("OnMusicButtonClick", &Popup_Settings::OnMusicButtonClick);
    field.Call("OnFxButtonClick", &Popup_Settings::OnFxButtonClick);
    field.Call("OnLanguageSelectionClick", &Popup_Settings::OnLanguageSelectionClick);
    field.Call("OnPrivacyPolicyButtonClick", &Popup_Settings::OnPrivacyPolicyButtonClick);
    field.Call("OnSupportButtonClick", &Popup_Settings::OnSupportButtonClick);
    field.Call("OnMerchShopButtonClick", &Popup_Settings::OnMerchShopButtonClick);
    field.Call("OnCreditsButtonClick", &Popup_Settings::OnCreditsButtonClick);
    field.Call("OnCinematicClipPlayClick", &Popup_Settings::OnCinematicClipPlayClick);
    field.Call("OnGiftCode", &Popup_Settings::OnGiftCode);
}

void NotificationSettingsController::Start() {
    for (const auto& notification : ServiceLocator::Find<NotificationService>().Notifications())
        if (notification->canBeDisable) AddSwitch(*notification);
}

void NotificationSettingsController::AddSwitch(const Notification& notification) {
    Node& row = switchMolde->GetNode().Copy(*switchMolde->GetNode().Parent());
    row.SetActive(true);
    row.Find<TextAdapter>()->SetText(Localized(notification.notificationLocalizedName));
    auto& service = ServiceLocator::Find<NotificationService>();
    Toggle& toggle = *row.Get<Toggle>();
    toggle.SetOn(service.CheckActive(notification), Notice::Silent);
    changes.push_back(toggle.Changed.Connect(
        service, [&service, &notification](bool isOn) { service.SetActive(notification, isOn); }));
}

void NotificationSettingsController::Describe(Fields& field) {
    Base::Describe(field);
    field("switchMolde", switchMolde);
}
