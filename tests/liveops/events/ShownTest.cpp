/*
 * Checks that acknowledging a value read before an animation leaves a change made during that
 * animation as news, until the newer value is acknowledged too.
 */
#include <gtest/gtest.h>

#include "liveops/events/common/Shown.h"
#include "tests/support/TestServices.h"

TEST(ShownTest, ChangeDuringTheAnimationIsNewsAfterwards) {
    TestServices services;
    int wins = 2;
    const Shown<int> shown("Shown", {services.scheduler, [&wins] { return wins; }});
    EXPECT_TRUE(shown.HasNews());
    const int now = shown.To();
    wins = 3;
    shown.Done(now);
    EXPECT_TRUE(shown.HasNews());
    EXPECT_EQ(shown.From(), 2);
    shown.Done(shown.To());
    EXPECT_FALSE(shown.HasNews());
}
