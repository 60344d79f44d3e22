#include <gtest/gtest.h>

#include "foundation/base/Hears.h"
#include "runtime/templates/Template.h"
#include "social/view/InboxTab.h"
#include "tests/ui/UiStage.h"

namespace {

struct InboxTabTest : testing::Test, Living {
    void Fill(const OnInboxTabOpened& opened) {
        opened.inboxTab.ExitEmptyMode();
        for (int i = 0; i < 2; ++i) opened.inboxTab.InstantiateIntoInbox(*Template::Find("Moldes/parts/NewsBadge"));
    }
    UiStage stage;
};

TEST_F(InboxTabTest, IsFilledByWhoeverHasSomething) {
    InboxTab& inbox = *stage.Open<InboxTab>("Moldes/inbox/InboxPage");
    const Node& elements = *Scenes::FindNode("elementsContainer");
    const Node& empty = *Scenes::FindNode("emptyModeVisual");
    const Hears<OnInboxTabOpened> opened(*this, &InboxTabTest::Fill);
    inbox.OnPageOpened();
    EXPECT_EQ(elements.ChildCount(), 2u);
    EXPECT_FALSE(empty.IsActive());
    inbox.GotoEmptyMode();
    EXPECT_EQ(elements.ChildCount(), 0u);
    EXPECT_TRUE(empty.IsActive());
}

}  // namespace
