#pragma once

#include "foundation/base/EventManager.h"
#include "foundation/platform/Base.h"

class Template;

// A list of news, gifts and requests, which those fill who have something for it.
class InboxTab : public Base {
  public:
    void OpenInboxTab();
    void GotoEmptyMode();  // nothing is in it
    void ExitEmptyMode();
    Ptr<Node> InstantiateIntoInbox(const Template& element);

    void Describe(Fields& field) override;

  private:
    Ref<Node> elementsContainer;
    Ref<Node> emptyModeVisual;
};

// Where players who run out of lives find those that others have sent them.
class LifeInbox : public virtual Service {
  public:
    virtual bool IsAvailable() const = 0;
    virtual void OpenInbox() = 0;
};

struct OnInboxTabOpened : GameEvent {
    explicit OnInboxTabOpened(InboxTab& inboxTab) : inboxTab(inboxTab) {}

    InboxTab& inboxTab;
};
