/*
 * Keeps the registered inbox elements and builds the tab's content from them. Whenever the tab
 * opens, or an update is forced while it is active, the old copies are destroyed and each
 * element's template is copied and handed to its setup. Registering or removing an element does
 * not change an open tab by itself.
 */
#include "social/view/InboxManager.h"

#include <stdexcept>
#include <vector>

#include "foundation/base/DictionaryExtensions.h"
#include "map/story/TaskPopupMainMenuController.h"
#include "runtime/interface/StableSort.h"
#include "runtime/templates/Template.h"

InboxManager::InboxManager() {
    ServiceLocator::Find<TasksPopupPages>().Bring(TasksPage::Inbox, "Moldes/inbox/InboxPage");
}

void InboxManager::RegisterInboxElement(std::string id, int orderIndex, std::string molde, Delegate<Node&> setup) {
    if (registeredElements.contains(id)) throw std::invalid_argument("The inbox has an element already: " + id);
    registeredElements[id] = {orderIndex, std::move(molde), std::move(setup)};
}

void InboxManager::UnRegisterInboxElement(std::string_view id) { registeredElements.erase(std::string(id)); }

void InboxManager::UnRegisterInboxElementByMatchingWildcardPattern(std::string_view idMatchingPattern) {
    DictionaryExtensions::RemoveElementsByMatchingKeys(registeredElements, idMatchingPattern);
}

void InboxManager::TryForceUpdateInboxTabPresenter() {
    // A closed tab needs no update, since opening it builds the content anew.
    if (openTab && openTab->IsActive()) UpdateInboxTabPresenter(*openTab);
}

void InboxManager::UpdateInboxTabPresenter(InboxTab& inboxTab) {
    openTab = inboxTab;
    inboxTab.GotoEmptyMode();
    if (registeredElements.empty()) return;
    inboxTab.ExitEmptyMode();
    // Works on a copy, so a setup may register or remove elements without disturbing the loop.
    std::vector<RegisteredInboxElement> elements;
    for (const auto& [id, element] : registeredElements) elements.push_back(element);
    // Elements with equal numbers keep their order from the map.
    StableSort(elements.begin(), elements.end(),
               [](const auto& one, const auto& other) { return one.orderIndex < other.orderIndex; });
    for (const RegisteredInboxElement& element : elements) {
        const Ptr<const Template> molde = Template::Find(element.molde);
        // An element whose template is not found, or yields no copy, is left out and the others
        // still appear.
        if (const Ptr<Node> copy = molde ? inboxTab.InstantiateIntoInbox(*molde) : nullptr) element.setup(*copy);
    }
}

void InboxManager::OpenInboxTab() {
    if (const Ptr<Popup_Tasks> tasks = TaskPopupOpener::TryOpenTaskPopup()) tasks->OpenPage(TasksPage::Inbox);
}
