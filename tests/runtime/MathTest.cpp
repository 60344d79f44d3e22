/*
 * Checks how matrices place, project and invert points, and how colours turn into text and back.
 * Expected points are either worked out by hand or are the starting point of a round trip, and
 * they are compared within 0.0001 because sines and products round.
 */
#include <gtest/gtest.h>

#include "runtime/Math.h"

namespace {

void ExpectNear(Vector3 actual, Vector3 expected) {
    EXPECT_NEAR(actual.x, expected.x, 0.0001f);
    EXPECT_NEAR(actual.y, expected.y, 0.0001f);
    EXPECT_NEAR(actual.z, expected.z, 0.0001f);
}

}  // namespace

TEST(Matrix, ScalesThenRotatesThenMoves) {
    // Scaling turns (1, 0) into (2, 0), the quarter turn makes it (0, 2) and the move (10, 22).
    // Turning before scaling would give (10, 21).
    ExpectNear(Matrix::Placing({10, 20}, {0, 0, 90}, {2, 1, 1}) * Vector3(1, 0), {10, 22});
    // The turn about z comes before the one about x: (1, 0, 0) goes to (0, 1, 0) and then to (0,
    // 0, 1).
    ExpectNear(Matrix::Placing({}, {90, 0, 90}, {1, 1, 1}) * Vector3(1, 0), {0, 0, 1});
    ExpectNear(Matrix::Placing({}, {0, 90, 0}, {1, 1, 1}) * Vector3(0, 0, 1), {1, 0, 0});
    ExpectNear(Matrix::Orthographic({10, 10, 20, 40}) * Vector3(30, 50), {1, 1});
    ExpectNear(Matrix::Orthographic({10, 10, 20, 40}) * Vector3(10, 30), {-1, 0});
}

TEST(Matrix, InverseUndoesTheTransformation) {
    const Vector3 place = {3, -4, 5};
    const Matrix parent = Matrix::Placing({10, 20, 30}, {10, 20, 30}, {2, 3, 4});
    const Matrix child = Matrix::Placing({1, 2, 3}, {40, 50, 60}, {1, -1, 1});
    ExpectNear((parent * child).Inverse() * ((parent * child) * place), place);
    ExpectNear((parent * child) * place, parent * (child * place));

    const Matrix flat = Matrix::Placing({10, 20}, {0, 0, 30}, Vector2(2, 2));
    ExpectNear((flat.Inverse() * (flat * Vector3(3, 4))).Flat(), Vector2(3, 4));

    // A zero scale cannot be undone, so the result must stay outside even a rectangle that reaches
    // a billion units each way.
    const Matrix gone = Matrix::Scaling({0, 1, 1});
    EXPECT_FALSE(Rect(-1e9f, -1e9f, 2e9f, 2e9f).Contains((gone.Inverse() * Vector3(0, 0)).Flat()));
}

TEST(Color, IsWrittenAndReadAsHexText) {
    EXPECT_EQ(Color::FromBytes(0x12ab34ff).ToText(), "#12ab34");
    EXPECT_EQ(Color::FromBytes(0x12ab3480).ToText(), "#12ab3480");
    Color color;
    EXPECT_TRUE(Color::FromText("#12AB3480", color));
    EXPECT_EQ(color, Color::FromBytes(0x12ab3480));
    // Covers a missing hash, wrong lengths, a letter that is no hex digit, and a minus sign that a
    // general number parser would accept.
    for (const char* text : {"", "#", "12ab34", "#12ab3", "#12ab3g", "#-12ab3", "#12ab34800"})
        EXPECT_FALSE(Color::FromText(text, color)) << text;
}
