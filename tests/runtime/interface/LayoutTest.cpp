/*
 * Checks where layouts put nodes and when they do so. Templates are placed on a stage and stepped,
 * and then positions and sizes are compared with fixed numbers. Changes are collected until a step
 * or an explicit rebuild, and notices of a new size wait for the step. The reading order is a
 * setting for the whole process, so a test that turns it to the right must turn it back.
 */
#include <gtest/gtest.h>

#include "runtime/drawing/DrawingList.h"
#include "runtime/interface/Layout.h"
#include "runtime/interface/ScrollView.h"
#include "runtime/interface/Text.h"
#include "tests/support/runtime/Stage.h"

namespace {

// Counts how often its node is told of a new size, which shows that several changes lead to one
// notice.
class SizeWatch : public Script {
  public:
    int notices = 0;

  protected:
    void OnSizeChanged() override { ++notices; }
};

// Makes the drawing method callable from the test, which hands it a list of its own.
struct DrawnText : Text {
    using Text::Draw;
};

struct LayoutTest : testing::Test {
    Stage stage{Stage::Show::Nothing, "tests/runtime/interface/assets"};
};

}  // namespace

TEST_F(LayoutTest, PlacesChildrenInLinesAndGrids) {
    const Ptr<const Template> sample = Template::Find("Layouts");
    ASSERT_TRUE(sample);
    const Ptr<Node> root = sample->Place(stage.Root());
    ASSERT_TRUE(root);
    stage.Step();
    struct Case {
        const char* name;
        Rect place;
    };
    // A node's position is its centre here, so half the size is taken off to get the lower left
    // corner. For row1, centre (-125, 0) and size 50 by 40 give (-150, -20).
    const auto placeOf = [&](std::string_view name) {
        const Node& node = *root->FindNode(name);
        return Rect{node.Position().x - node.Size().x / 2, node.Position().y - node.Size().y / 2, node.Size().x,
                    node.Size().y};
    };
    for (const Case& c : std::initializer_list<Case>{{"row1", {-150, -20, 50, 40}},
                                                     {"row3", {-90, -10, 30, 20}},
                                                     {"column1", {-40, 90, 80, 10}},
                                                     {"column2", {-40, 60, 80, 20}},
                                                     {"grid2", {5, 5, 40, 40}},
                                                     {"grid3", {-45, -45, 40, 40}},
                                                     {"wide", {-100, -50, 200, 100}}}) {
        const Rect place = placeOf(c.name);
        EXPECT_NEAR(place.x, c.place.x, 1e-3) << c.name;
        EXPECT_NEAR(place.y, c.place.y, 1e-3) << c.name;
        EXPECT_EQ(place.Size(), c.place.Size()) << c.name;
    }

    root->FindNode("around")->SetSize({400, 300});
    stage.Step();
    // The child is twice as wide as high. In 400 by 300 the width is the limit: a height of 300
    // would need a width of 600.
    EXPECT_EQ(root->FindNode("wide")->Size(), Vector2(400, 200))
        << "child keeps its aspect ratio after its parent was resized";

    // The fitter takes the size of its column, and reports the change.
    Node& fitted = *root->FindNode("fitted");
    EXPECT_EQ(fitted.Size(), Vector2(60, 85));
    SizeWatch& watch = fitted.AddScript<SizeWatch>();
    fitted.ChildAt(0).SetHeight(100);
    fitted.ChildAt(1).SetActive(false);
    // The changed children have no effect on the fitter yet; the old size stays until the rebuild.
    EXPECT_EQ(fitted.Size(), Vector2(60, 85));
    Layout::Rebuild(fitted);
    EXPECT_EQ(fitted.Size(), Vector2(60, 110));
    // Rebuild sets the size at once but leaves the notice to the next step.
    EXPECT_EQ(watch.notices, 0);
    stage.Step();
    EXPECT_EQ(watch.notices, 1);
    // Step returns false when nothing has changed, so the layout must have come to rest and not
    // ask for another pass.
    EXPECT_FALSE(stage.Step());
}

TEST_F(LayoutTest, TextWithoutWidthIsNotDrawn) {
    Node& node = stage.Root().AddChild("text");
    DrawnText& text = node.AddScript<DrawnText>();
    text.SetText("one two");
    text.SetStyle({.wrap = true});
    // Without width the layout would still put one letter on each line, so drawing itself has to
    // leave such a text out.
    for (const float width : {0.f, 200.f}) {
        node.SetSizeDelta({width, 100});
        DrawingList list;
        list.SetView(Matrix::Orthographic({-100, -50, 200, 100}));
        text.Draw(list, Matrix(), {});
        EXPECT_EQ(list.Batches().empty(), width == 0);
    }
}

TEST_F(LayoutTest, StartsOnTheRightForRightToLeftLanguages) {
    // The order from the left comes last, so that is what later tests find.
    for (const bool isFromTheRight : {true, false}) {
        ReadingOrder::SetFromTheRight(isFromTheRight);
        const Ptr<Node> root = Template::Find("ReadingOrder")->Place(stage.Root());
        stage.Step(2);
        struct Case {
            const char* name;
            float fromLeft, fromRight;
        };
        // Most places are mirrored at the centre, such as -65 to 65; "alwaysLeft" keeps its side
        // in both orders.
        for (const Case& c : std::initializer_list<Case>{{"first", -30, 30},
                                                         {"alwaysLeft", -30, -30},
                                                         {"atTheBeginning", -65, 65},
                                                         {"thirdCell", -30, 30},
                                                         {"placed", -70, 70}})
            EXPECT_FLOAT_EQ(root->FindNode(c.name)->Position().x, isFromTheRight ? c.fromRight : c.fromLeft) << c.name;
        EXPECT_EQ(root->FindNode("placed")->Get<Text>()->Style().alignment,
                  isFromTheRight ? TextAlignment::MiddleRight : TextAlignment::MiddleLeft);

        ScrollView& scroll = *root->Find<ScrollView>();
        // Adds the content's place to that of its first child, which gives the first page's
        // distance from the middle of the view.
        const auto firstPage = [&scroll] {
            return scroll.Content()->Position().x + scroll.Content()->ChildAt(0).Position().x;
        };
        EXPECT_FLOAT_EQ(firstPage(), 0);
        scroll.SetPosition({1, 0});
        // Position 1 is the end of the list in both orders. From the right, the later pages lie to
        // the left, so the content moves right by 200 to show them.
        EXPECT_FLOAT_EQ(firstPage(), isFromTheRight ? 200 : -200);
        EXPECT_FLOAT_EQ(scroll.Position().x, 1);
    }
}

TEST_F(LayoutTest, NodesCreatedDuringAFrameAreMirroredInThatFrame) {
    ReadingOrder::SetFromTheRight(true);
    Ptr<Node> root;
    const Connection making = stage.GetRuntime().MotionStep.Connect(stage.Root(), [&] {
        // Runs in the middle of a step and places the template once, so the second step meets the
        // same nodes again.
        if (!root) root = Template::Find("ReadingOrder")->Place(stage.Root());
    });
    stage.Step();
    EXPECT_FLOAT_EQ(root->FindNode("placed")->Position().x, 70);
    stage.Step();
    // Mirroring twice would bring the node back to -70.
    EXPECT_FLOAT_EQ(root->FindNode("placed")->Position().x, 70);
    ReadingOrder::SetFromTheRight(false);
}
