/*
 * Feeds one finger's press, moves and release to a GestureManager with tap, hold and swipe
 * scripts, and checks which gesture it reports. The helpers change the input, advance one frame
 * and return the active type, so each call stands for a frame of play. Distances are in pixels
 * along x, and the fixture's density keeps them unscaled.
 */
#include <gtest/gtest.h>

#include "kit/ValueType.h"
#include "shell/framework/gestures/Gestures.h"
#include "tests/support/shell/ScreenStage.h"

namespace {

// A screen with 96 dots per inch, on which distances are not scaled.
struct GesturesTest : testing::Test {
    GesturesTest() {
        stage.device.dotsPerInch = 96;
        Node& node = stage.Root().AddChild("gestures");
        manager = node.AddScript<GestureManager>();
        node.AddScript<Gesture_Tap>();
        node.AddScript<Gesture_Hold>();
        node.AddScript<Gesture_Swipe>();
        stage.Step();
    }
    GestureType Press(float x) {
        Input::Press(0, {x, 100});
        return Next();
    }
    GestureType Move(float x) {
        Input::Move(0, {x, 100});
        return Next();
    }
    GestureType Release(float x) {
        Input::Release(0, {x, 100});
        return Next();
    }
    GestureType Next() {
        stage.Step();
        return manager->ActiveType();
    }

    ScreenStage stage;
    Ref<GestureManager> manager;
};

}  // namespace

TEST_F(GesturesTest, AShortPressIsATap) {
    EXPECT_EQ(Press(100), GestureType::Null);
    EXPECT_TRUE(manager->TouchDown(0));
    // Ten pixels of movement are still a tap, which is reported on release and for one frame.
    EXPECT_EQ(Move(110), GestureType::Null);
    EXPECT_TRUE(manager->TouchHold(0));
    EXPECT_EQ(Release(110), GestureType::Tap);
    EXPECT_EQ(Next(), GestureType::Null);
    EXPECT_FALSE(manager->TouchDown(0) || manager->TouchHold(0) || manager->TouchReleased(0));
}

TEST_F(GesturesTest, SwipeReportsItsVectorAndIsNoTap) {
    Press(100);
    Move(110);
    // The finger is now 21 pixels from where it was pressed, and that is enough for a swipe.
    EXPECT_EQ(Move(121), GestureType::Swipe);
    EXPECT_EQ(Move(150), GestureType::Swipe);
    // Measured from the press at 100 to 150, not from the place where the swipe was recognised.
    EXPECT_EQ(manager->SwipeVector(), Vector2(50, 0));
    EXPECT_GT(manager->TouchTime(), 0);
    EXPECT_EQ(Release(150), GestureType::Null);
    EXPECT_EQ(manager->SwipeVector(), Vector2());
    EXPECT_EQ(manager->TouchTime(), 0);
}

TEST_F(GesturesTest, LongPressIsAHold) {
    Press(100);
    stage.Run(1.9f);
    EXPECT_EQ(manager->ActiveType(), GestureType::Null);
    // The hold begins between 1.9 and about 2.1 seconds.
    stage.Run(0.2f);
    EXPECT_EQ(manager->ActiveType(), GestureType::Hold);
    // Ends the touch although the finger is still down in Input.
    manager->ReleaseAllTouchs();
    EXPECT_NE(Next(), GestureType::Hold);
    EXPECT_TRUE(manager->TouchReleased(0));
}

TEST_F(GesturesTest, DistancesFollowTheScreensDensity) {
    // An unknown density of 0 gives 1. At 384 the ratio to 96 would be 4, but the factor is 2.5.
    struct {
        float dotsPerInch, factor;
    } const cases[] = {{0, 1}, {96, 1}, {384, 2.5f}};
    for (const auto& [dotsPerInch, factor] : cases) {
        stage.device.dotsPerInch = dotsPerInch;
        EXPECT_EQ(GestureManager::DpiFactor(), factor);
    }
}
