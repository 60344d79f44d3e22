/*
 * Checks small helpers that act on nodes of a scene: removing children, fading a disabled button,
 * moving an interface node and destroying a node after a while. Each test builds its nodes on its
 * own stage. The timed ones set up the script first and then advance the stage to either side of
 * the expected moment.
 */
#include <gtest/gtest.h>

#include "foundation/platform/AutoDestroy.h"
#include "foundation/platform/ButtonEx.h"
#include "foundation/platform/TransformEx.h"
#include "foundation/platform/UIMover.h"
#include "kit/ValueType.h"
#include "runtime/interface/Canvas.h"
#include "tests/support/runtime/Stage.h"

TEST(SceneHelpersTest, RemovesARangeOfChildrenAtOnce) {
    Stage stage;
    // A count of -1 removes everything from the start index on, and a count that is too large
    // stops at the last child: start 3 with count 10 leaves "abc". A start behind the end removes
    // nothing.
    struct {
        std::size_t start;
        int count;
        std::string left;
    } const cases[] = {{0, -1, ""}, {1, 2, "ade"}, {3, 10, "abc"}, {0, 0, "abcde"}, {7, -1, "abcde"}};
    for (const auto& [start, count, left] : cases) {
        Node& parent = stage.Root().AddChild("parent");
        for (const char* name : {"a", "b", "c", "d", "e"}) parent.AddChild(name);
        TransformEx::RemoveChildren(parent, start, count);
        std::string names;
        for (const Node& child : parent.Children()) names += child.Name();
        EXPECT_EQ(names, left) << start << ", " << count;
    }
}

TEST(SceneHelpersTest, DisabledButtonFadesWithItsContent) {
    Stage stage;
    Node& node = stage.Root().AddChild("button");
    Button& button = node.AddScript<Button>();
    CanvasGroup& group = node.AddScript<CanvasGroup>();
    ButtonEx::SetInteractable(button, false);
    EXPECT_FALSE(button.IsInteractable());
    EXPECT_EQ(group.Alpha(), button.DisabledColor().a);
    ButtonEx::SetInteractable(button, true);
    EXPECT_EQ(group.Alpha(), 1);
}

TEST(SceneHelpersTest, MoverArrivesOnTimeAndJumpsWithoutADuration) {
    Stage stage;
    Node& node = stage.Root().AddChild("mover");
    UIMover& mover = node.AddScript<UIMover>();
    mover.Setup({10, 0});
    mover.SetDestination({110, 20});
    stage.Run(0.5f);
    // Halfway through one second: 10 + (110 - 10) * 0.5 = 60.
    EXPECT_NEAR(node.AnchoredPosition().x, 60, 3);
    stage.Run(0.6f);
    EXPECT_EQ(node.AnchoredPosition(), Vector3(110, 20));

    // With no duration the node is placed within SetDestination itself, so the stage is not
    // advanced before the check.
    ASSERT_TRUE(FromJson(R"({"totalTime": 0})", mover));
    mover.SetDestination({0, 0});
    EXPECT_EQ(node.AnchoredPosition(), Vector3());
}

TEST(SceneHelpersTest, AutoDestroyRemovesItsNodeAfterItsDuration) {
    Stage stage;
    Ref<Node> node = stage.Root().AddChild("effect");
    // Kept inactive until the duration is read, so that the script does not begin with its default
    // value.
    node->SetActive(false);
    ASSERT_TRUE(FromJson(R"({"duration": 0.5})", node->AddScript<AutoDestroy>()));
    node->SetActive(true);
    stage.Run(0.4f);
    EXPECT_TRUE(node);
    stage.Run(0.2f);
    EXPECT_FALSE(node);
}
