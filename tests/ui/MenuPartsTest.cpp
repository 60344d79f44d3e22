#include <gtest/gtest.h>

#include "foundation/base/Hears.h"
#include "tests/ui/UiStage.h"
#include "ui/menu/InGameNotificationManager.h"
#include "social/view/InboxTab.h"
#include "ui/menu/Notifier.h"

namespace {

struct MenuPartsTest : testing::Test, Living {
    void Fill(const OnInboxTabOpened& opened) {
        opened.inboxTab.ExitEmptyMode();
        for (int i = 0; i < 2; ++i) opened.inboxTab.InstantiateIntoInbox(*Template::Find("Moldes/parts/NewsBadge"));
    }
    UiStage stage;
    Ptr<Notifier> notifier = stage.Open<Notifier>("../tests/ui/assets/MenuParts");
};

}  // namespace

TEST_F(MenuPartsTest, ABadgeIsShownAsLongAsAnybodyWantsIt) {
    struct Requester : Living {
    } news, tasks;
    const Node& badge = *Scenes::FindNode("notifyObject");
    notifier->SetNotify(true, news);
    notifier->SetNotify(true, tasks);
    notifier->SetNotify(true, tasks);
    notifier->SetNotify(false, news);
    EXPECT_TRUE(badge.IsActive());
    notifier->SetNotify(false, tasks);
    EXPECT_FALSE(badge.IsActive());
}

TEST_F(MenuPartsTest, NewsOfAFeatureStayNewAfterARestart) {
    InGameNotificationManager("chicken").AddNotification({"eggs", "farm"});
    InGameNotificationManager("chicken").RemoveNotification({"farm", "unknown"});
    EXPECT_TRUE(InGameNotificationManager("chicken").HasNotification("eggs"));
    EXPECT_FALSE(InGameNotificationManager("chicken").HasNotification("farm"));
    EXPECT_FALSE(InGameNotificationManager("dog").HasNotification("eggs"));
}

TEST_F(MenuPartsTest, TheInboxIsFilledByWhoeverHasSomething) {
    InboxTab& inbox = *Scenes::FindNode("inbox")->Get<InboxTab>();
    const Node& elements = *Scenes::FindNode("elementsContainer");
    const Node& empty = *Scenes::FindNode("emptyModeVisual");
    const Hears<OnInboxTabOpened> opened(*this, &MenuPartsTest::Fill);
    inbox.OpenInboxTab();
    EXPECT_EQ(elements.ChildCount(), 2u);
    EXPECT_FALSE(empty.IsActive());
    inbox.GotoEmptyMode();
    EXPECT_EQ(elements.ChildCount(), 0u);
    EXPECT_TRUE(empty.IsActive());
}
