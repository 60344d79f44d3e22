#include <gtest/gtest.h>

#include "tests/ui/UiStage.h"
#include "ui/menu/InGameNotificationManager.h"
#include "ui/menu/Notifier.h"

namespace {

struct MenuPartsTest : testing::Test {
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
