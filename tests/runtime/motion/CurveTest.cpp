/*
 * Checks the values that curves and gradients give between their keys, outside them and without
 * any keys, with the keys read from JSON.
 */
#include <cmath>
#include <gtest/gtest.h>

#include "kit/Json.h"
#include "kit/ValueType.h"
#include "runtime/motion/Curve.h"

namespace {

TEST(Curve, PassesThroughItsKeysAndStaysConstantBeyondThem) {
    Curve curve;
    // A short key holds time, value, and the slopes before and after it. The slope of 2 on both
    // sides makes the first part straight, 11 at 1.5, and the zero slopes after it ease from 14 to
    // 0 through 7.
    ASSERT_TRUE(FromJson(R"({"keys": [[1, 10, 0, 2], [3, 14, 2, 0], {"time": 4, "value": 0}]})", curve));
    const std::pair<float, float> values[] = {{-5, 10}, {1, 10},   {1.5f, 11}, {2, 12},
                                              {3, 14},  {3.5f, 7}, {4, 0},     {9, 0}};
    for (const auto& [time, value] : values) EXPECT_NEAR(curve.At(time), value, 0.001f) << time;
    // Not-a-number compares false with every key time, yet must still give a value, here that of
    // the first key.
    EXPECT_EQ(curve.At(std::nanf("")), 10);
    EXPECT_EQ(Curve().At(1), 0);
    // Smooth is 3t² - 2t³: 0.1875 - 0.03125 = 0.15625.
    EXPECT_FLOAT_EQ(Curve::Smooth().At(0.25f), 0.15625f);
}

TEST(Gradient, MixesItsColors) {
    Gradient gradient;
    ASSERT_TRUE(FromJson(R"({"keys": [[0, "#000000"], [0.5, "#ffffff00"]]})", gradient));
    EXPECT_EQ(gradient.At(-1), Color::Black);
    // 0.25 lies halfway between the keys. Alpha mixes as well, from opaque to 0.
    EXPECT_FLOAT_EQ(gradient.At(0.25f).r, 0.5f);
    EXPECT_FLOAT_EQ(gradient.At(0.25f).a, 0.5f);
    EXPECT_EQ(gradient.At(2), Color(1, 1, 1, 0));
    EXPECT_EQ(Gradient().At(0), Color::White);
}

}  // namespace
