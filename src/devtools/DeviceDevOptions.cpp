/*
 * Adds developer commands for the language, the inbox and a mix of device and game functions. Each
 * class lists the commands of one group in Describe, and a Named constant registers the class
 * under a name. The commands hold no state of their own: they look up the service they need when
 * they run, and most of the work is done there. Names after a function are those of its
 * parameters, in order.
 */
#include <algorithm>
#include <fmt/format.h>

#include "devtools/DevelopmentToolManager.h"
#include "devtools/LocalizationTester.h"
#include "foundation/base/LocalizationService.h"
#include "foundation/base/StoreFunctionalityManager.h"
#include "foundation/platform/DeviceService.h"
#include "kit/Log.h"
#include "runtime/interface/Control.h"
#include "runtime/scene/Scenes.h"
#include "runtime/scene/Time.h"
#include "runtime/scene/WindowLoop.h"
#include "shell/framework/GameManager.h"
#include "shell/framework/LocalText.h"
#include "social/SocialAlbumController.h"
#include "social/view/InboxManager.h"
#include "ui/mainmenu/UpdateWelcomeController.h"
#include "ui/popups/Popup_ConfirmBox.h"

namespace {

void ChangeLanguage(std::string_view code) {
    // The language is set first, so whatever LanguageChanged refreshes already finds the new one.
    ServiceLocator::Find<LocalizationService>().SetCurrentLanguageCode(code);
    LocalText::LanguageChanged();
}

void ToggleSampleTexts() {
    // The samples are placed below the panel's own node, so without a panel nothing happens.
    if (const Ptr<DevelopmentToolManager> tools = Scenes::Find<DevelopmentToolManager>())
        LocalizationTester::Toggle(tools->GetNode());
}

class LocalizationDevOptions : public DevelopmentOptionsDefinition {
  public:
    void Describe(DevOptions& option) override {
        option.Group("Localization", 29);
        option("Change To Persian", [] { ChangeLanguage("fa"); }).Closes();
        option("Change To English", [] { ChangeLanguage("en"); }).Closes();
        option("Change To Turkish", [] { ChangeLanguage("tr"); }).Closes();
        option("Toggle Sample Texts", ToggleSampleTexts).Closes();
    }
};
const Named<LocalizationDevOptions, DevelopmentOptionsDefinition> namedLocalization(
    "Zoror3.Development.DevOptions.LocalizationDevOptions");

// Some elements for the inbox, each with two buttons that say which they are.
void RegisterTestInboxElements(int elementsCount) {
    constexpr int MostElements = 100;
    InboxManager& inbox = ServiceLocator::Find<InboxManager>();
    // At most 100 elements are made, so 250 gives 100. With zero or a negative number the loop is
    // skipped and only the inbox is refreshed.
    for (int i = 0; i < std::min(elementsCount, MostElements); ++i) {
        // The setup runs when the inbox calls it, which may be after this loop, so the index is
        // captured by value. Element 3 then says "First Button Of elementIndex: 3 Clicked".
        const auto setup = [i](Node& element) {
            for (const auto& [name, which] : {std::pair("firstButton", "First"), std::pair("secondButton", "Second")}) {
                const std::string text = fmt::format("{} Button Of elementIndex: {} Clicked", which, i);
                // The box holds its own copy of the text, because the click comes long after the
                // local string is gone.
                const auto tell = [box = Popup_ConfirmBox::ConfirmPopupTexts{text, "Okay"}] {
                    GameManager::Instance()->OpenPopup<Popup_ConfirmBox>(box, true);
                };
                element.FindNode(name)->Get<Button>()->Clicked.Add({element, tell});
            }
        };
        const std::string id = fmt::format("TestDevOptions_{}", i);
        // Only the ids about to be registered are removed. A call with 2 after one with 5 replaces
        // elements 0 and 1 and keeps 2 to 4.
        inbox.UnRegisterInboxElement(id);  // from the last call
        inbox.RegisterInboxElement(id, 0, "Moldes/inbox/TestInboxElement", {inbox, setup});
    }
    // Once after the loop, so the tab is refreshed for all the elements together.
    inbox.TryForceUpdateInboxTabPresenter();
}

void ClearInbox() {
    InboxManager& inbox = ServiceLocator::Find<InboxManager>();
    // The pattern matches every id, so the game's own elements go as well as the test ones.
    inbox.UnRegisterInboxElementByMatchingWildcardPattern("*");
    inbox.TryForceUpdateInboxTabPresenter();
}

class InboxDevOptions : public DevelopmentOptionsDefinition {
  public:
    void Describe(DevOptions& option) override {
        option.Group("Inbox", 30);
        option("Register Test Inbox Element", RegisterTestInboxElements, "elementsCount").Closes();
        option("Clear Inbox", ClearInbox).Closes();
    }
};
const Named<InboxDevOptions, DevelopmentOptionsDefinition> namedInbox("Zoror3.Development.DevOptions.InboxDevOptions");

void OpenSocialPost() {
    const SocialAlbumController& album = ServiceLocator::Find<SocialAlbumController>();
    // The check comes first because front() on an empty list is undefined. Without posts the
    // command does nothing.
    if (!album.GetAllPosts().empty()) album.ShowPicture(album.GetAllPosts().front().postId, {});
}

void CheckAppInstalled(std::string bundle) {
    // The answer goes only to the log, as "True" or "False".
    LogInfo(fmt::format("App is Installed : {}", ServiceLocator::Find<Device>().HasApp(bundle) ? "True" : "False"));
}

class OtherDevOptions : public DevelopmentOptionsDefinition {
  public:
    void Describe(DevOptions& option) override {
        option.Group("Other", 11);
        option("Scale Time", Time::SetScale, "scale");
        // Undoes "Scale Time", as 1 is the normal speed.
        option("Reset Time Scale", [] { Time::SetScale(1); });
        option("Set Target FrameRate", SetTargetFrameRate, "target");
        option("Check App Installed", CheckAppInstalled, "bundle");
        option("Rate Game", [] { ServiceLocator::Find<StoreFunctionalityManager>().RequestRating(); });
        option("Update Game", [] { ServiceLocator::Find<StoreFunctionalityManager>().RequestVisitPage(); });
        option("Subscribe To Push Dev Topic",
               [] { ServiceLocator::Find<Device>().SubscribeToPushTopic("/topics/Developer"); });
        option("Open Social Post", OpenSocialPost);
        option("Open UpdateWelcome", [] {
            ServiceLocator::Find<UpdateWelcomeController>().OpenUpdateWelcomePopup({});
        }).Closes();
    }
};
const Named<OtherDevOptions, DevelopmentOptionsDefinition> namedOther("Zoror3.Development.DevOptions.OtherDevOptions");

}  // namespace
