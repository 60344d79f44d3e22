#include "social/view/tabs/TaskPages.h"

#include "kit/Type.h"
#include "kit/ValueType.h"
#include "runtime/interface/Control.h"
#include "runtime/templates/Template.h"

const Named<TaskPages, Base> named("TaskPages");

void TaskPages::AddTo(Node& tasksPopup) {
    const Ptr<const Template> pages = Template::Find("Moldes/social/TaskPages");
    const Ptr<Node> panel = tasksPopup.FindNode("panel");
    if (!pages || !panel) return;
    pages->Place(*panel);
    for (const char* above : {"title", "closeButton"})
        if (const Ptr<Node> node = panel->FindNode(above)) node->SetIndex(panel->ChildCount() - 1);
}

void TaskPages::Start() {
    for (const char* own : {"tasksTabButton", "inboxTabButton"}) {
        const Ptr<Node> node = GetNode().Parent()->FindNode(own);
        if (const Ptr<Button> button = node ? node->Get<Button>() : nullptr)
            button->Clicked.Add({*this, &TaskPages::Close});
    }
}

void TaskPages::Toggle(Node& page) {
    const bool opens = !page.IsActive();
    Close();
    page.SetActive(opens);
}

void TaskPages::Close() {
    albumPage->SetActive(false);
    newsPage->SetActive(false);
}

void TaskPages::Describe(Fields& field) {
    Base::Describe(field);
    field("albumPage", albumPage);
    field("newsPage", newsPage);
    field.Call("ToggleAlbum", &TaskPages::ToggleAlbum);
    field.Call("ToggleNews", &TaskPages::ToggleNews);
}
