/*
 * Throws dice with DiceRollerBaker and checks the baked result by its poses: a die must start in
 * the air, end on its number within the tray, and keep its distance from the others. A second test
 * turns an unmoved die with Renumbered and checks that its axes remain a rotation.
 */
#include <cmath>
#include <gtest/gtest.h>

#include "kit/Random.h"
#include "liveops/dice/DiceRollerBaker.h"

namespace {

// Few or many dice must show the numbers that were drawn, and lie inside the tray without touching each other.
TEST(DiceRollerBakerTest, DiceLandOnTheDrawnNumbers) {
    // One generator with a fixed seed serves all throws, so the three throws of five dice start
    // from different states and yet repeat in every run.
    Random random(3);
    for (const int count : {1, 3, 5, 5, 5, 20}) {
        DiceRollerBakeOptions options;
        for (int i = 0; i < count; ++i) options.dices.push_back(i % 6 + 1);
        if (count > 5) options.width = 14, options.depth = 9;
        const DiceRollerBakedData thrown = DiceRollerBaker::Bake(options, random);
        ASSERT_EQ(thrown.frames.size(), count);
        EXPECT_FLOAT_EQ(thrown.Length(), 2.99f);
        if (count <= 5) EXPECT_LT(thrown.RestsAfter(), 2) << "dice come to rest within two seconds";
        int flat = 0;
        for (int i = 0; i < count; ++i) {
            // Time 100 lies far behind the length of 2.99, so this is the pose at rest.
            const DicePose& last = thrown.PoseAt(i, 100);
            EXPECT_EQ(last.TopValue(), options.dices[i]);
            EXPECT_LT(std::abs(last.position[0]), options.width / 2);
            EXPECT_LT(std::abs(last.position[2]), options.depth / 2);
            EXPECT_GT(thrown.PoseAt(i, 0).position[1], 1.5f);
            flat += last.DirectionOf(options.dices[i])[1] > 0.999f;
            for (int other = 0; other < i; ++other) {
                const DicePose& next = thrown.PoseAt(other, 100);
                EXPECT_GT(std::hypot(last.position[0] - next.position[0], last.position[1] - next.position[1],
                                     last.position[2] - next.position[2]),
                          0.9f);
            }
        }
        // Of 20 dice, two may end tilted, so 18 flat ones suffice.
        EXPECT_GE(flat, count - (count > 5 ? 2 : 0)) << count;
    }
}

TEST(DicePoseTest, RenumberingPutsOneFaceInThePlaceOfAnother) {
    for (int shown = 1; shown <= 6; ++shown)
        for (int value = 1; value <= 6; ++value) {
            const DicePose turned = DicePose().Renumbered(shown, value);
            EXPECT_EQ(turned.DirectionOf(value), DicePose().DirectionOf(shown));
            const auto& [x, y, z] = turned.axes;
            // The determinant of the axes is 1 for a rotation and -1 for a mirror image.
            const float volume = x[0] * (y[1] * z[2] - y[2] * z[1]) + x[1] * (y[2] * z[0] - y[0] * z[2]) +
                                 x[2] * (y[0] * z[1] - y[1] * z[0]);
            EXPECT_EQ(volume, 1) << "renumbered die is turned, not mirrored";
        }
}

}  // namespace
