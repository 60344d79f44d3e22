#include <gtest/gtest.h>

#include "tests/ui/UiStage.h"
#include "ui/menu/InGameNotificationManager.h"
#include "ui/menu/MainMenuButtonBoard.h"
#include "ui/menu/Notifier.h"

namespace {

struct MenuPartsTest : testing::Test {
    UiStage stage;
    Ptr<Notifier> notifier = stage.Open<Notifier>("../tests/ui/assets/MenuParts");
};

}  // namespace

TEST_F(MenuPartsTest, BadgeStaysUntilEveryRequesterHasRemovedIt) {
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

TEST_F(MenuPartsTest, NotificationsOfAFeatureAreKeptAfterARestart) {
    InGameNotificationManager("chicken").AddNotification({"eggs", "farm"});
    InGameNotificationManager("chicken").RemoveNotification({"farm", "unknown"});
    EXPECT_TRUE(InGameNotificationManager("chicken").HasNotification("eggs"));
    EXPECT_FALSE(InGameNotificationManager("chicken").HasNotification("farm"));
    EXPECT_FALSE(InGameNotificationManager("dog").HasNotification("eggs"));
}

TEST_F(MenuPartsTest, LateButtonAppearsAtOnceInPriorityOrder) {
    MainMenuButtonBoard board;
    Node& left = stage.Root().AddChild("left");
    Node& right = stage.Root().AddChild("right");
    const auto add = [&](const char* name, int priority, AlignmentSide side) {
        board.RegisterButton(name, {priority, side}, {board, [name](Node& column) { column.AddChild(name); }});
    };
    add("c", 3, AlignmentSide::Left);
    add("x", 1, AlignmentSide::Right);
    EXPECT_EQ(left.ChildCount(), 0u) << "buttons are not created before the menu opens";
    board.CreateButtons(left, right);
    add("e", 5, AlignmentSide::Left);
    add("a", 1, AlignmentSide::Left);
    add("w", 0, AlignmentSide::Right);
    const auto namesIn = [](const Node& column) {
        std::string names;
        for (const Node& button : column.Children()) names += button.Name();
        return names;
    };
    EXPECT_EQ(namesIn(left), "ace");
    EXPECT_EQ(namesIn(right), "wx");
}
