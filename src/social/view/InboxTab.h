#pragma once

#include "foundation/base/EventManager.h"
#include "foundation/platform/Base.h"
#include "map/story/TasksPopupPages.h"

class Template;

// A list of news, gifts and requests. Features fill it through the InboxManager.
class InboxTab : public Base, public TasksPopupPage {
  public:
    void OnPageOpened() override;
    void GotoEmptyMode();  // nothing is in it
    void ExitEmptyMode();
    Ptr<Node> InstantiateIntoInbox(const Template& element);

    void Describe(Fields& field) override;

  private:
    Ref<Node> elementsContainer;
    Ref<Node> emptyModeVisual;
};

struct OnInboxTabOpened : GameEvent {
    explicit OnInboxTabOpened(InboxTab& inboxTab) : inboxTab(inboxTab) {}

    InboxTab& inboxTab;
};
