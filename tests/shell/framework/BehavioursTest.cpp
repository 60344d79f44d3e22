/*
 * Checks the small behaviours that the screens are built from: colours, layout, progress,
 * dragging, flight to a target, clips and curves. Most tests put a script on a bare node or open a
 * small asset, fill its fields from JSON, let the stage run and compare the node with numbers
 * worked out by hand. Fields are set before the stage first steps, so that the script starts with
 * them.
 */
#include <gtest/gtest.h>

#include "kit/Json.h"
#include "kit/ValueType.h"
#include "runtime/interface/Image.h"
#include "shell/framework/behaviours/BezierLine.h"
#include "shell/framework/behaviours/Movement.h"
#include "shell/framework/behaviours/SimpleAnimation.h"
#include "shell/framework/behaviours/UIColorAnimation.h"
#include "shell/framework/behaviours/UIContentSizeFitter.h"
#include "shell/framework/behaviours/UIDragable.h"
#include "shell/framework/behaviours/UIProgressBar.h"
#include "shell/framework/behaviours/UIVerticalOptimizer.h"
#include "tests/support/shell/ScreenStage.h"

namespace {

struct BehavioursTest : testing::Test {
    template <class T>
    T& Open(std::string_view name) {
        // The path climbs out of the folder that the stage opens assets from, into the tests' own.
        return *stage.Open<T>("../tests/shell/framework/assets/" + std::string(name));
    }
    ScreenStage stage;
};

// A piece of JSON without braces, to be joined with other fields. Alpha falls from 1 to about 0.5,
// as 0x80 is 128 of 255, so halfway red is 0.5 and alpha 0.75.
constexpr std::string_view BlackToWhite = R"("gradient": {"keys": [[0, "#000000ff"], [1, "#ffffff80"]]})";

}  // namespace

TEST_F(BehavioursTest, ColoursGoThroughTheirGradient) {
    // The gradient takes one second unless length says otherwise. After 1.5 seconds PingPong is on
    // its way back and Loop is in its second round, both at the middle, while Once stays at the
    // end. With RGB the image keeps its own alpha of 1, and a length of 0 shows the first key.
    struct {
        std::string fields;
        float seconds, red, alpha;
    } const cases[] = {
        {R"("wrapMode": "Once")", 0.5f, 0.5f, 0.75f},
        {R"("wrapMode": "Once")", 3, 1, 0.5f},
        {R"("wrapMode": "PingPong")", 1.5f, 0.5f, 0.75f},
        {R"("wrapMode": "Loop")", 1.5f, 0.5f, 0.75f},
        {R"("copyMode": "A")", 1, 1, 0.5f},
        {R"("copyMode": "RGB")", 0.5f, 0.5f, 1},
        {R"("length": 0)", 1, 0, 1},
    };
    for (const auto& [fields, seconds, red, alpha] : cases) {
        const std::string json = "{" + std::string(BlackToWhite) + ", " + fields + "}";
        const Ptr<Image> image = Open<Image>("Behaviours/Color");
        UIColorAnimation& animation = *image->GetNode().Get<UIColorAnimation>();
        ASSERT_TRUE(FromJson(json, animation));
        stage.Run(seconds);
        // Red changes by 1 each second and alpha by half of that, so both tolerances allow about
        // 0.04 seconds.
        EXPECT_NEAR(image->GetColor().r, red, 0.04f) << json;
        EXPECT_NEAR(image->GetColor().a, alpha, 0.02f) << json;
    }
}

TEST_F(BehavioursTest, ContentSizeFitterArrangesChildrenAndFitsTheirHeight) {
    Node& list = stage.Root().AddChild("list");
    // Kept inactive until the fitter has its fields, so that it does not arrange anything with the
    // default ones.
    list.SetActive(false);
    std::vector<Node*> rows;
    for (const char* name : {"a", "b", "c"}) {
        rows.push_back(&list.AddChild(name));
        rows.back()->SetAnchors({0, 1}, {0, 1});
        rows.back()->SetSize({50, 100});
    }
    // An inactive child must take no room, neither a place in the column nor a share of the
    // height.
    list.AddChild("hidden").SetActive(false);
    UIContentSizeFitter& fitter = list.AddScript<UIContentSizeFitter>();
    ASSERT_TRUE(FromJson(R"({"options": 7, "padding": 10, "space": 5, "vPading": 3})", fitter));
    list.SetActive(true);
    stage.Step();
    // Each row starts 100 + 5 below the one before and 3 further to the right. The height is 10 +
    // 3 * 100 + 2 * 5 + 10 = 330, with the padding at both ends.
    EXPECT_EQ(rows[0]->AnchoredPosition(), Vector3(0, -10));
    EXPECT_EQ(rows[1]->AnchoredPosition(), Vector3(3, -115));
    EXPECT_EQ(rows[2]->AnchoredPosition(), Vector3(6, -220));
    EXPECT_EQ(list.Size().y, 330);
    rows[1]->DestroyNow();
    stage.Step();
    // The last row moves up to the second place and also takes over its shift of 3.
    EXPECT_EQ(rows[2]->AnchoredPosition(), Vector3(3, -115));
}

TEST_F(BehavioursTest, OnlyVisibleRowsOfALongListAreActive) {
    Node& view = stage.Root().AddChild("view");
    view.SetSize({100, 200});
    Node& list = view.AddChild("list");
    for (int i = 0; i < 10; ++i) {
        Node& row = list.AddChild("row");
        row.SetSize({100, 50});
        row.SetAnchoredPosition({0, float(i) * -50});
    }
    list.AddScript<UIVerticalOptimizer>();
    // Gives one character for each row in order, # for an active one.
    const auto seen = [&list] {
        std::string rows;
        for (const Node& row : list.Children()) rows += row.IsActive() ? '#' : '.';
        return rows;
    };
    stage.Step();
    EXPECT_EQ(seen(), "####......");
    view.SetAnchoredPosition({0, 120});
    stage.Step();
    // The visible stretch is now 120 to 320. Row 2 covers 100 to 150 and row 6 covers 300 to 350,
    // so rows seen in part stay active and there are five instead of four.
    EXPECT_EQ(seen(), "..#####...");
}

TEST_F(BehavioursTest, ProgressBarWidthFollowsItsValue) {
    struct {
        // The width is value / max of the full 200, held between 0 and 200. A max of 0 gives an
        // empty bar, and the last case shows that the bar recovers from it.
        float value, max, width;
    } const cases[] = {{1, 2, 100}, {3, 2, 200}, {-1, 2, 0}, {0, 0, 0}, {2, 2, 200}};
    Node& node = stage.Root().AddChild("bar");
    node.SetSize({200, 20});
    UIProgressBar& bar = node.AddScript<UIProgressBar>();
    for (const auto& [value, max, width] : cases) {
        bar.Set(value, max);  // the first time, before the bar has started
        stage.Step();
        EXPECT_EQ(node.Size().x, width) << value << " of " << max;
    }
}

TEST_F(BehavioursTest, DraggedNodeSnapsAndStaysWithinItsBounds) {
    Node& node = stage.Root().AddChild("thing");
    node.SetSize({40, 40});
    node.AddScript<Image>();
    UIDragable& dragable = node.AddScript<UIDragable>();
    struct {
        // The place is rounded to the nearest multiple of 50 and then held within the bounds: 76 /
        // 50 = 1.52 gives 100, -130 / 50 = -2.6 gives -150, and 400 ends at 200. A threshold of 0
        // leaves y unsnapped, so it stays at 7.
        float to, snapped;
    } const cases[] = {{76, 100}, {24, 0}, {-130, -150}, {400, 200}};
    ASSERT_TRUE(FromJson(R"({"snap": {"activated": true, "threshold": [50, 0]},
                             "bound": {"activated": true, "min": [-200, -50], "max": [200, 50]}})",
                         dragable));
    for (const auto& [to, snapped] : cases) {
        PointerEvent event;
        // This point stands for position 0. The second drag ends at 0 although the node was left
        // at 100, so the place follows the pointer and not the previous place.
        event.position = {600, 300};
        dragable.OnBeginDrag(event);
        event.position += {to, 7};
        dragable.OnDrag(event);
        dragable.OnEndDrag(event);
        EXPECT_EQ(dragable.Position().x, snapped);
        EXPECT_NEAR(dragable.Position().y, 7, 0.01f);
    }

    std::string states;
    Living owner;
    dragable.OnStateChanged.Add({owner, [&states](UIDragable::State state) {
                                     // The states 0, 1 and 2 become the start, a move and the end.
                                     // The fourth one cancels the drag from inside its own
                                     // callback, which must bring exactly one end and nothing
                                     // after it, although the pointer moves on.
                                     states += "[-]"[static_cast<int>(state)];
                                     if (states.size() == 4) UIDragable::CancelDrag();
                                 }});
    stage.Drag({560, 315}, {100, 0});
    EXPECT_EQ(states, "[---]");
    EXPECT_FALSE(dragable.IsDragging());
}

TEST_F(BehavioursTest, EffectReachesItsTargetUnderAMovedParent) {
    Node& parent = stage.Root().AddChild("parent");
    parent.SetPosition({300, 0});
    Node& target = stage.Root().AddChild("target");
    target.SetPosition({310, 0});
    Node& node = parent.AddChild("effect");
    Effects::Movement& movement = node.AddScript<Effects::Movement>();
    // The curves for x and z have no keys, so only y leaves the straight way.
    ASSERT_TRUE(FromJson(R"({"curvePath": {"activate": true, "x": {"keys": []}, "z": {"keys": []}}})", movement));
    movement.SetTarget(target);
    int reached = 0;
    Living owner;
    movement.OnReachTarget.Add({owner, [&reached] { ++reached; }});
    stage.Run(2.5f);
    EXPECT_GT(node.Position().y, 0.5f);
    EXPECT_EQ(reached, 0);
    stage.Run(10);
    EXPECT_GT(reached, 0);
    // Position is relative to the parent: the target at 310 is 10 away from the parent at 300. The
    // curve must have brought y back to 0 by then.
    EXPECT_NEAR(node.Position().x, 10, 0.01f);
    EXPECT_NEAR(node.Position().y, 0, 0.01f);

    Node& there = target.AddChild("already there");  // it is at its target already
    there.AddScript<Effects::Movement>().SetTarget(target);
    stage.Step(3);
    EXPECT_EQ(there.Position(), Vector3());
}

TEST_F(BehavioursTest, ClipsAreChosenByNumberOrChance) {
    SimpleAnimation& animation = Open<SimpleAnimation>("Behaviours/Clips");
    const Rig& rig = *animation.GetNode().Get<Rig>();
    EXPECT_EQ(animation.PlayById(1), "hop");
    stage.Run(0.3f);
    EXPECT_EQ(animation.PlayById(1), "hop");
    EXPECT_GT(rig.Time(), 0.2f);  // it was not restarted
    EXPECT_EQ(animation.PlayById(9), "");
    // While "hop" still plays, DiscardNext keeps it and returns its name, whereas StopPrevious
    // lets the newly drawn clip take over.
    EXPECT_EQ(animation.PlayRandom(2, SimpleAnimation::Mode::DiscardNext), "hop");
    EXPECT_EQ(animation.PlayRandom(2, SimpleAnimation::Mode::StopPrevious), "idle");  // the other clip's chance is 0
    EXPECT_EQ(rig.PlayingClip(), "idle");
}

TEST_F(BehavioursTest, BezierLineRunsBetweenItsEndPoints) {
    // At 0 and 1 the two middle points have no influence, so arbitrary ones are given.
    EXPECT_EQ(BezierLine::CalculateBezierPoint(0, {1, 2}, {9, 9}, {8, 8}, {5, 6}), Vector2(1, 2));
    EXPECT_EQ(BezierLine::CalculateBezierPoint(1, {1, 2}, {9, 9}, {8, 8}, {5, 6}), Vector2(5, 6));
    // Halfway the four points weigh 1/8, 3/8, 3/8 and 1/8, so x is 3 + 1 = 4 and y is 3 + 3 = 6.
    EXPECT_EQ(BezierLine::CalculateBezierPoint(0.5f, {0, 0}, {0, 8}, {8, 8}, {8, 0}), Vector2(4, 6));
}
