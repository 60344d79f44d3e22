/*
 * Announces that its page has opened and leaves the filling to whoever hears the event.
 */
#include "social/view/InboxTab.h"

#include "kit/ValueType.h"
#include "runtime/templates/Template.h"

const Named<InboxTab, Base> named("InboxTab");

void InboxTab::OnPageOpened() { Events().Propagate(OnInboxTabOpened(*this), this); }

// Also clears the list before each refill. The loop relies on DestroyNow removing the child at
// once, as it ends only when none is left.
void InboxTab::GotoEmptyMode() {
    while (elementsContainer->ChildCount() > 0) elementsContainer->ChildAt(0).DestroyNow();
    emptyModeVisual->SetActive(true);
}

void InboxTab::ExitEmptyMode() { emptyModeVisual->SetActive(false); }

Ptr<Node> InboxTab::InstantiateIntoInbox(const Template& element) { return element.Place(*elementsContainer); }

void InboxTab::Describe(Fields& field) {
    Base::Describe(field);
    field("elementsContainer", elementsContainer);
    field("emptyModeVisual", emptyModeVisual);
}
