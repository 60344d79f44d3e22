/*
 * Runs the shared movements on a small fixed board and checks when and how often they call back.
 * The callbacks count calls or record numbers and squares, and frames are stepped by hand, so a
 * missing, early or doubled call shows up in the result.
 */
#include <gtest/gtest.h>

#include "board/view/ports/Movements.h"
#include "tests/board/view/PlayedLevel.h"

namespace {

constexpr CurvedMovementInfo flight{.speed = 800, .force = 0.3f, .forceAngle = 50};

struct MovementsTest : testing::Test, Living {
    // No three equal beads stand in a row or column of this drawing.
    MovementsTest() { game.PlayExactly("BRGY RGBR YBRB GYBG"); }
    Ptr<CellStack> At(int x, int y) { return game.At({x, y}); }
    // The delegate keeps a reference to the counter, so the counter must live until the last call.
    Delegate<> Count(int& calls) {
        return {*this, [&calls] { ++calls; }};
    }
    // An inactive pattern for Throw, which makes a piece for each target from it.
    Node& Item() {
        Node& item = game.Root().AddChild("item");
        item.SetActive(false);
        return item;
    }

    PlayedLevel game;
};

}  // namespace

TEST_F(MovementsTest, AfterAllCallsBackOnceWhenAllAreDone) {
    int calls = 0;
    Movements::AfterAll(0, Count(calls));
    EXPECT_EQ(calls, 1);
    const Delegate<> isDone = Movements::AfterAll(2, Count(calls));
    isDone();
    EXPECT_EQ(calls, 1);
    isDone();
    // A call too many is ignored: two were awaited, so the third leaves the count at 2.
    isDone();
    EXPECT_EQ(calls, 2);
}

TEST_F(MovementsTest, EachThrownPieceLandsOnceEvenIfRemovedInFlight) {
    const Ptr<CellStack> targets[] = {At(3, 3), At(0, 1), At(1, 0)};
    Node& container = game.Root().AddChild("container");
    std::vector<int> landed;
    int completed = 0;
    Movements::Throw(Item(), container, game.ViewOf({0, 0}).WorldPosition(), targets, flight,
                     {*this, [&landed](int number) { landed.push_back(number); }}, Count(completed), 0.1f);
    EXPECT_EQ(container.ChildCount(), 3u);
    game.Step(5);
    EXPECT_EQ(completed, 0);
    // Removes the pieces in mid-flight. Their landings must still be reported, or whoever waits
    // for them would wait forever.
    container.Destroy();
    game.Run(1);
    // The order of landing does not matter here, just that 0, 1 and 2 come once each.
    std::ranges::sort(landed);
    EXPECT_EQ(landed, (std::vector{0, 1, 2}));
    EXPECT_EQ(completed, 1);
}

TEST_F(MovementsTest, SlideReachesItsTargetWithoutSteppingBack) {
    TileStack& moved = *At(0, 0)->CurrentTileStack();
    // Read before the slide, because ViewOf looks up the stack now in the square, and after
    // arrival that is the moved stack itself.
    const Vector3 target = game.ViewOf({1, 0}).Position();
    int arrived = 0;
    Movements::Slide(moved, *At(1, 0), 0.2f, {*this, [&] {
                                                  ++arrived;
                                                  At(0, 0)->DetachTileStack();
                                                  At(1, 0)->SetCurrnetTileStack(moved);
                                                  moved.SetPosition({1, 0});
                                              }});
    const Node& view = moved.GetComponent<TileStackPresenter>()->GetNode();
    float last = view.Position().x;
    // At 60 frames a second the slide of 0.2 s takes about 12 frames, so the remaining ones also
    // catch a step back after arrival.
    for (int frame = 0; frame < 20; ++frame) {
        game.Step();
        EXPECT_GE(view.Position().x, last);
        last = view.Position().x;
    }
    EXPECT_EQ(arrived, 1);
    EXPECT_EQ(view.Position(), target);
}

TEST_F(MovementsTest, SweepReportsEachSquareInOrder) {
    const std::vector<Ptr<CellStack>> line = {At(0, 2), At(1, 2), At(2, 2), At(3, 2)};
    Node& broom = game.Root().AddChild("broom");
    std::vector<Ptr<CellStack>> passed;
    int completed = 0;
    Movements::Sweep(broom, line, UnitsPerSecond(900), {*this, [&](CellStack& square) { passed.push_back(square); }},
                     Count(completed));
    game.Run(1);
    // Equal lists mean that no square was left out, repeated or reported out of turn.
    EXPECT_EQ(passed, line);
    EXPECT_EQ(completed, 1);
}
