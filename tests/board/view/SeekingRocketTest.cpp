/*
 * Sends one rocket lying and one upright to a point on its left, and checks that it first moves
 * along its own axis, then comes down on the point from above and reports once.
 */
#include <gtest/gtest.h>

#include "board/view/ports/SeekingRocketPresenter.h"
#include "kit/Type.h"
#include "tests/ui/UiStage.h"

TEST(SeekingRocketTest, FliesAheadFirstAndDescendsOnItsTarget) {
    UiStage stage;
    for (const bool isUpright : {false, true}) {
        const Ref<SeekingRocketPresenter> rocket = *stage.Open<SeekingRocketPresenter>("Moldes/board/SeekingRocket");
        Node& view = rocket->GetNode();
        view.SetAngle(isUpright ? 90 : 0);
        int reached = 0;
        Living owner;
        rocket->Move({-300, 0}, UnitsPerSecond(600), {owner, [&] {
                                                          // The view is gone before the callback runs, which
                                                          // also ends the loop below.
                                                          EXPECT_FALSE(rocket);
                                                          ++reached;
                                                      }});
        stage.Run(0.15f);
        const Vector3 start = view.Position();
        EXPECT_GT(isUpright ? start.y : start.x, 0);
        EXPECT_LT(std::abs(isUpright ? start.x : start.y), std::abs(isUpright ? start.y : start.x) / 2);
        float height = 0;
        for (int frame = 0; rocket && frame < 120; ++frame) {
            // Read before each step, since the step that lands the rocket destroys its view.
            height = view.Position().y;
            stage.Step();
        }
        EXPECT_GT(height, 0);
        EXPECT_EQ(reached, 1);
    }
}
