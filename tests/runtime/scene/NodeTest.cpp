/*
 * Checks the life of nodes and scripts frame by frame on a Stage, along with searching, placing
 * and redrawing. Actors append each lifecycle call to one shared string, and a test changes the
 * tree, steps the stage and compares the string with the expected order. Taking the string also
 * empties it, so an expectation covers just the calls since the last one. The string outlives a
 * single test, which is why the fixture clears it first.
 */
#include <gtest/gtest.h>

#include "tests/support/ExpectedErrors.h"
#include "tests/support/runtime/Stage.h"

namespace {

std::string story;

// Records its calls, and can do something in one of them.
class Actor : public Script {
  public:
    explicit Actor(std::string name = "a") : name(std::move(name)) {}
    // AddScript on an active node runs OnCreated at once, so onCreated has an effect only if the
    // node is inactive while it is set.
    std::function<void()> onCreated, onUpdate, onDisabled, onDestroyed;

  protected:
    void OnCreated() override { Tell("created", onCreated); }
    void OnEnabled() override { Tell("enabled", {}); }
    void Start() override { Tell("start", {}); }
    void Update() override { Tell("update", onUpdate); }
    void LateUpdate() override { Tell("late", {}); }
    void OnDisabled() override { Tell("disabled", onDisabled); }
    void OnDestroyed() override { Tell("destroyed", onDestroyed); }

  private:
    // Takes the action by value, so an action may clear or replace the member it came from while
    // it runs. The call is written down first, so that calls caused by the action appear after it.
    void Tell(std::string_view call, std::function<void()> action) {
        story += (story.empty() ? "" : " ") + name + "." + std::string(call);
        if (action) action();
    }
    std::string name;
};

// Overrides nothing, so it adds a script to a node without any visible effect.
class Quiet : public Script {};

struct NodeTest : testing::Test {
    NodeTest() { story.clear(); }
    std::string TakeCalls() { return std::exchange(story, {}); }
    Stage stage;
    // Refers into stage and must therefore be declared after it.
    Node& root = stage.Root();
};

}  // namespace

TEST_F(NodeTest, ScriptLifecycleMethodsRunInOrder) {
    Node& parent = root.AddChild("parent");
    parent.SetActive(false);
    parent.AddScript<Actor>("a");
    Node& child = parent.AddChild("child");
    child.AddScript<Actor>("b");
    stage.Step();
    EXPECT_EQ(TakeCalls(), "");

    // Activating creates the whole branch before it enables any of it, parents first. Start waits
    // for the next frame.
    parent.SetActive(true);
    EXPECT_EQ(TakeCalls(), "a.created b.created a.enabled b.enabled");
    stage.Step();
    EXPECT_EQ(TakeCalls(), "a.start b.start a.update b.update a.late b.late");

    child.Get<Actor>()->SetEnabled(false);
    stage.Step();
    EXPECT_EQ(TakeCalls(), "b.disabled a.update a.late");
    // Enabling takes effect at once, and a script that has already started gets no second
    // OnCreated or Start.
    child.Get<Actor>()->SetEnabled(true);
    EXPECT_EQ(TakeCalls(), "b.enabled");

    // Destroy just marks the branch; the calls come with the next step. OnDisabled runs from the
    // parent down, OnDestroyed from the child up, so a parent is still there when its children go.
    parent.Destroy();
    EXPECT_EQ(TakeCalls(), "");
    stage.Step();
    EXPECT_EQ(TakeCalls(), "a.disabled b.disabled b.destroyed a.destroyed");
    EXPECT_EQ(root.ChildCount(), 0u);
}

TEST_F(NodeTest, DestroyedNodesAreGoneAtOnceAndFreedLater) {
    Node& parent = root.AddChild("parent");
    Actor& actor = parent.AddChild("child").AddScript<Actor>();
    const Ref<Node> node = parent;
    const Ref<Actor> script = actor;
    stage.Step();
    TakeCalls();

    // After 0.05 seconds the delay of 0.1 is still running; after 0.15 it is over, and references
    // to the node and to its child's script are both empty.
    parent.Destroy(0.1f);
    stage.Run(0.05f);
    EXPECT_TRUE(node);
    stage.Run(0.1f);
    EXPECT_FALSE(node);
    EXPECT_FALSE(script);

    Node& second = root.AddChild("second");
    Actor& still = second.AddScript<Actor>();
    // Until the next step the node stays in memory and is counted as a child, so references held
    // by running code remain usable, but searches no longer find it.
    second.Destroy();
    EXPECT_EQ(&still.GetNode(), &second);
    EXPECT_EQ(root.ChildCount(), 1u);
    EXPECT_FALSE(root.FindNode("second"));
    Node& third = root.AddChild("third");
    // Removes the node without waiting for a step, so the count falls back to 1, which is the
    // second node.
    third.DestroyNow();
    EXPECT_EQ(root.ChildCount(), 1u);
    stage.Step();
    EXPECT_EQ(root.ChildCount(), 0u);
}

TEST_F(NodeTest, TreeMayChangeDuringAFrame) {
    Actor& first = root.AddChild("first").AddScript<Actor>("a");
    Node& second = root.AddChild("second");
    second.AddScript<Actor>("b");
    stage.Step();
    TakeCalls();

    first.onUpdate = [&] {
        // Clears itself so that it acts in one frame only.
        first.onUpdate = {};
        second.Destroy();
        root.AddChild("third").AddScript<Actor>("c");
        first.Destroy();
    };
    stage.Step();
    // The new script is created and enabled within the frame but starts in the next. The second
    // node gets no update after its Destroy, and removal follows the order in the tree, not the
    // order of the Destroy calls.
    EXPECT_EQ(TakeCalls(), "a.update c.created c.enabled a.disabled a.destroyed b.disabled b.destroyed");
    stage.Step();
    EXPECT_EQ(TakeCalls(), "c.start c.update c.late");

    // A node that deactivates its parent in OnCreated is never enabled.
    Node& box = root.AddChild("box");
    box.SetActive(false);
    // The parent is inactive again before the inner node's turn comes, so "e" isn't even created.
    box.AddScript<Actor>("d").onCreated = [&] { box.SetActive(false); };
    box.AddChild("inner").AddScript<Actor>("e");
    box.SetActive(true);
    EXPECT_EQ(TakeCalls(), "d.created");

    // A script that is added to a destroyed node is destroyed with it and never called.
    Node& dying = root.AddChild("dying");
    Node& late = root.AddChild("late");
    late.AddScript<Actor>("l");
    dying.Destroy();
    TakeCalls();
    dying.AddChild("new").AddScript<Actor>("n");
    // Unlike "n", this script was already enabled, so moving it under the destroyed node brings it
    // OnDisabled and OnDestroyed. It doesn't get as far as Start.
    late.SetParent(dying);
    stage.Step(2);
    EXPECT_EQ(TakeCalls(), "c.update c.late l.disabled l.destroyed c.update c.late");

    // A node that is destroyed in OnDestroyed disappears in the same frame.
    Node& last = root.AddChild("last");
    // Stands before the owner in the tree, so it is marked only when removal has reached a later
    // node.
    last.AddScript<Actor>("f");
    Node& owner = root.AddChild("owner");
    owner.AddScript<Actor>("g").onDestroyed = [&] { last.Destroy(); };
    TakeCalls();
    owner.Destroy();
    stage.Step();
    EXPECT_FALSE(root.FindNode("last"));
}

TEST_F(NodeTest, DestroyedScriptMayDestroyOthers) {
    Node& other = root.AddChild("other");
    Actor& icon = other.AddScript<Actor>("icon");
    Actor& last = root.AddScript<Actor>("last");
    last.onDestroyed = [&] {
        // Destroys the script and then its node as well; OnDestroyed must still come just once.
        icon.Destroy();
        other.Destroy();
    };
    // Destroyed before its first frame, so it gets no Start or Update, while the icon lives
    // through the whole frame until removal.
    last.Destroy();
    TakeCalls();
    stage.Step();
    EXPECT_EQ(TakeCalls(),
              "icon.start icon.update icon.late last.disabled last.destroyed icon.disabled icon.destroyed");
}

TEST_F(NodeTest, FailureInAScriptIsLoggedAndOthersStillRun) {
    // Using an empty Ref fails inside Update. The script keeps its remaining calls: "a.late" still
    // runs in the same frame.
    root.AddChild("bad").AddScript<Actor>("a").onUpdate = [] { Ref<Node>()->SetActive(true); };
    root.AddChild("good").AddScript<Actor>("b");
    ExpectError("Stage/Canvas/bad failed");
    stage.Step();
    EXPECT_EQ(TakeCalls(), "a.created a.enabled b.created b.enabled a.start b.start a.update b.update a.late b.late");
    // Its action is still set and would fail again in each further update.
    root.FindNode("bad")->Destroy();
}

TEST_F(NodeTest, SearchesSkipInactiveAndDestroyedNodes) {
    Node& box = root.AddChild("box");
    Node& hidden = box.AddChild("hidden");
    hidden.SetActive(false);
    Actor& inHidden = hidden.AddScript<Actor>();
    Actor& seen = box.AddChild("seen").AddScript<Actor>();
    // The hidden script comes first in the tree but is skipped, because its node is inactive.
    EXPECT_EQ(box.Find<Actor>().Get(), &seen);
    EXPECT_EQ(box.Find<Actor>(Search::Everything).Get(), &inHidden);
    EXPECT_EQ(box.FindAll<Actor>(Search::Everything).size(), 2u);
    EXPECT_EQ(Scenes::Find<Actor>().Get(), &seen);
    // Get looks at the node itself, not at its children.
    EXPECT_FALSE(box.Get<Actor>());
    EXPECT_EQ(seen.GetNode().FindAbove<Canvas>(), root.Get<Canvas>());
    // A single destroyed script is out of the search at once, without a step.
    seen.Destroy();
    EXPECT_FALSE(box.Find<Actor>());
}

TEST_F(NodeTest, PositionsFollowParentsAndAnchors) {
    Node& turned = root.AddChild("turned");
    turned.SetPosition({100, 0});
    turned.SetAngle(90);
    turned.SetScale(2);
    Node& child = turned.AddChild("child");
    // The parent's scale makes (10, 0) into (20, 0), its quarter turn makes that (0, 20), and its
    // position moves it to (100, 20).
    child.SetPosition({10, 0});
    EXPECT_NEAR(child.WorldPosition().x, 100, 1e-3);
    EXPECT_NEAR(child.WorldPosition().y, 20, 1e-3);

    // Keeps the child where it is seen by taking the old parent's turn and scale into its own
    // values.
    child.SetParent(root, Keep::World);
    EXPECT_NEAR(child.Position().y, 20, 1e-3);
    EXPECT_NEAR(child.Angle(), 90, 1e-3);
    EXPECT_NEAR(child.Scale().x, 2, 1e-3);
    // Without Keep::World the local values stay: (100, 20) doubled is (200, 40), turned (-40,
    // 200), and moved by 100 gives x = 60.
    child.SetParent(turned);
    EXPECT_NEAR(child.WorldPosition().x, 60, 1e-3);

    Node& panel = root.AddChild("panel");
    panel.SetSize({400, 200});
    Node& corner = panel.AddChild("corner");
    corner.SetAnchors({1, 1}, {1, 1});
    // The anchor is the panel's upper right corner, at (200, 100) from its middle, so the offset
    // of -10 gives (190, 90). Widening the panel to 600 moves it to (290, 90).
    corner.SetAnchoredPosition({-10, -10});
    Node& filling = panel.AddChild("filling");
    filling.Stretch();
    EXPECT_EQ(corner.Position(), Vector3(190, 90));
    EXPECT_EQ(filling.Size(), Vector2(400, 200));
    panel.SetSize({600, 200});
    EXPECT_EQ(corner.Position(), Vector3(290, 90));
    EXPECT_EQ(filling.Size(), Vector2(600, 200));
    // A stretched node stores its size as the difference from its parent: 500 - 600 = -100.
    filling.SetWidth(500);
    EXPECT_EQ(filling.SizeDelta(), Vector2(-100, 0));
}

// Step returns whether the frame was drawn. Running scripts are no reason to draw; a visible
// change is.
TEST_F(NodeTest, UnchangedFrameIsNotDrawn) {
    Node& node = root.AddChild("node");
    node.AddScript<Quiet>();
    EXPECT_TRUE(stage.Step());
    EXPECT_FALSE(stage.Step());
    node.SetPosition({1, 0});
    EXPECT_TRUE(stage.Step());
    // Setting the same position again doesn't count as a change.
    node.SetPosition({1, 0});
    EXPECT_FALSE(stage.Step());
    node.SetActive(false);
    EXPECT_TRUE(stage.Step());
    node.SetPosition({2, 0});
    EXPECT_FALSE(stage.Step()) << "move of an inactive node is not drawn";
    node.SetActive(true);
    EXPECT_TRUE(stage.Step());
    node.Destroy();
    EXPECT_TRUE(stage.Step());
    EXPECT_FALSE(stage.Step());
}
