#include <fmt/format.h>

#include "devtools/options/DevelopmentOptionsDefinition.h"
#include "foundation/base/LocalizationService.h"
#include "foundation/base/StoreFunctionalityManager.h"
#include "runtime/interface/Control.h"
#include "runtime/scene/Time.h"
#include "shell/framework/LocalText.h"
#include "social/SocialAlbumController.h"
#include "social/view/InboxManager.h"
#include "ui/mainmenu/UpdateWelcomeController.h"
#include "ui/popups/Popup_ConfirmBox.h"

namespace {

void ChangeLanguage(std::string_view code) {
    ServiceLocator::Find<LocalizationService>().SetCurrentLanguageCode(code);
    LocalText::LanguageChanged();
}

class LocalizationDevOptions : public DevelopmentOptionsDefinition {
  public:
    void Describe(DevOptions& option) override {
        option.Group("Localization", 29);
        option("Change To Persian", [] { ChangeLanguage("fa"); }).Closes();
        option("Change To English", [] { ChangeLanguage("en"); }).Closes();
    }
};
const Named<LocalizationDevOptions, DevelopmentOptionsDefinition> namedLocalization(
    "Zoror3.Development.DevOptions.LocalizationDevOptions");

// Some elements for the inbox, each with two buttons that say which they are.
void RegisterTestInboxElements(int elementsCount) {
    InboxManager& inbox = ServiceLocator::Find<InboxManager>();
    for (int i = 0; i < elementsCount; ++i) {
        const auto setup = [i](Node& element) {
            for (const auto& [name, which] : {std::pair("firstButton", "First"), std::pair("secondButton", "Second")}) {
                const std::string text = fmt::format("{} Button Of elementIndex: {} Clicked", which, i);
                element.FindNode(name)->Get<Button>()->Clicked.Add({element, [text] { Popup_ConfirmBox::Tell(text); }});
            }
        };
        inbox.RegisterInboxElement(fmt::format("TestDevOptions_{}", i), 0, "Moldes/inbox/TestInboxElement",
                                   {inbox, setup});
    }
    inbox.TryForceUpdateInboxTabPresenter();
}

void ClearInbox() {
    InboxManager& inbox = ServiceLocator::Find<InboxManager>();
    inbox.UnRegisterInboxElementByMatchingWildcardPattern("*");
    inbox.TryForceUpdateInboxTabPresenter();
}

void OpenSocialPost() {
    const SocialAlbumController& album = ServiceLocator::Find<SocialAlbumController>();
    if (!album.GetAllPosts().empty()) album.ShowPicture(album.GetAllPosts().front().postId, {});
}

class OtherDevOptions : public DevelopmentOptionsDefinition {
  public:
    void Describe(DevOptions& option) override {
        option.Group("Other", 11);
        option("Scale Time", Time::SetScale, "scale");
        option("Reset Time Scale", [] { Time::SetScale(1); });
        option("Rate Game", [] { ServiceLocator::Find<StoreFunctionalityManager>().RequestRating(); });
        option("Open Social Post", OpenSocialPost);
        option("Open UpdateWelcome", [] {
            ServiceLocator::Find<UpdateWelcomeController>().OpenUpdateWelcomePopup({});
        }).Closes();
        option("Register Test Inbox Element", RegisterTestInboxElements, "elementsCount").Closes();
        option("Clear Inbox", ClearInbox).Closes();
        option("Update Game", [] { ServiceLocator::Find<StoreFunctionalityManager>().RequestVisitPage(); });
    }
};
const Named<OtherDevOptions, DevelopmentOptionsDefinition> namedOther("Zoror3.Development.DevOptions.OtherDevOptions");

}  // namespace
