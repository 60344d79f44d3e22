#pragma once

#include <string>
#include <string_view>

#include "foundation/base/Hears.h"
#include "kit/Ordered.h"
#include "social/view/InboxTab.h"

// What features put into the player's inbox. They add and remove elements as they like; an inbox that is open shows the
// change after TryForceUpdateInboxTabPresenter.
//
//     inbox.RegisterInboxElement("Clan_Lives_5", 1, "Moldes/clan/inbox/Lives", {*this, &Lives::SetupElement});
class InboxManager : public virtual Service {
  public:
    InboxManager();

    // `setup` gets each new copy of the template `molde`. Elements with lower numbers stand higher. Throws if the id is
    // registered already.
    void RegisterInboxElement(std::string id, int orderIndex, std::string molde, Delegate<Node&> setup);
    void UnRegisterInboxElement(std::string_view id);
    // "*" stands for any run of characters, "?" for exactly one.
    void UnRegisterInboxElementByMatchingWildcardPattern(std::string_view idMatchingPattern);

    void TryForceUpdateInboxTabPresenter();
    void OpenInboxTab();

  private:
    struct RegisteredInboxElement {
        int orderIndex;
        std::string molde;
        Delegate<Node&> setup;
    };
    void OnTabOpened(const OnInboxTabOpened& event) { UpdateInboxTabPresenter(event.inboxTab); }
    void UpdateInboxTabPresenter(InboxTab& inboxTab);

    OrderedMap<std::string, RegisteredInboxElement> registeredElements;
    Ref<InboxTab> openTab;
    Hears<OnInboxTabOpened> tabOpened{*this, &InboxManager::OnTabOpened};
};
