/*
 * Opens a single on-screen control from the test template, sends it pointer events and compares
 * what it writes to InputManager and how its parts move. Open reads the control's fields before
 * activating it, and At turns a place on the screen into an event. Most events go straight to the
 * control; the last test uses real Input instead. The values in InputManager are shared, so
 * controls of the same type act on the same state.
 */
#include <gtest/gtest.h>

#include "kit/Json.h"
#include "kit/ValueType.h"
#include "shell/framework/controls/InputScreenButton.h"
#include "shell/framework/controls/InputScreenJoystick.h"
#include "shell/framework/controls/InputScreenSteering.h"
#include "tests/support/shell/ScreenStage.h"

namespace {

PointerEvent At(Vector2 onScreen) {
    PointerEvent event;
    event.position = onScreen;
    return event;
}

// The controls are in the middle of the screen. One pixel is one unit of the canvas.
struct ScreenControlsTest : testing::Test {
    static constexpr Vector2 Middle{560, 315};

    // The control is inactive in the template, so the search must include inactive nodes. It is
    // switched on once its fields are read, and two steps let it start and be laid out.
    template <class T>
    T& Open(std::string_view fields) {
        Node& node = *Template::Find("../tests/shell/framework/assets/ScreenControls")->Place(stage.Root());
        T& control = *node.Find<T>(Search::Everything);
        EXPECT_TRUE(FromJson(fields, control));
        control.GetNode().SetActive(true);
        stage.Step(2);
        return control;
    }
    ScreenStage stage;
};

}  // namespace

TEST_F(ScreenControlsTest, ButtonsOfOneTypeShareTheirState) {
    // This button is never pressed. It shares Fire with the second one and must not clear the
    // press made there.
    Open<InputScreenButton>(R"({"type": "Fire"})");
    InputScreenButton& button = Open<InputScreenButton>(R"({"type": "Fire"})");
    const Node& press = *button.GetNode().FindNode("pressImage");
    EXPECT_FALSE(press.IsActive());
    button.OnPress(At(Middle));
    EXPECT_TRUE(press.IsActive());
    // Down is set by the press itself, while hold needs a later frame. Up lasts until the next
    // step.
    EXPECT_TRUE(InputManager::Fire.isPointerDown && !InputManager::Fire.isPointerHold);
    stage.Run(0.5f);
    EXPECT_TRUE(InputManager::Fire.isPointerHold);
    EXPECT_NEAR(InputManager::Fire.pressTime, 0.5f, 0.01f);
    button.OnRelease(At(Middle));
    EXPECT_TRUE(InputManager::Fire.isPointerUp && !InputManager::Fire.isPointerDown);
    stage.Step();
    EXPECT_FALSE(InputManager::Fire.isPointerUp);
}

TEST_F(ScreenControlsTest, JoystickStaysWithinItsReach) {
    // The stick reaches 50 units from its base, and the value is the distance divided by 50: a
    // drag of -25 gives -0.5. If the base may move, a drag of 100 pulls it along by 50. An axis
    // setting drops the other direction. A square limits each axis by itself, so {80, 20} becomes
    // {50, 20}, or {1, 0.4} as a value.
    struct {
        std::string fields;
        Vector2 drag, stick, base, value;
    } const cases[] = {
        {R"({"MoveBase": false})", {100, 0}, {50, 0}, {}, {1, 0}},
        {R"({"MoveBase": false})", {0, -25}, {0, -25}, {}, {0, -0.5f}},
        {R"({})", {100, 0}, {100, 0}, {50, 0}, {1, 0}},
        {R"({"JoystickMoveAxis": "Vertical"})", {40, 20}, {0, 20}, {}, {0, 0.4f}},
        {R"({"MoveBase": false, "shape": "Square"})", {80, 20}, {50, 20}, {}, {1, 0.4f}},
    };
    for (const auto& [fields, drag, stickPlace, basePlace, value] : cases) {
        InputScreenJoystick& joystick = Open<InputScreenJoystick>(fields);
        const Node& stick = *joystick.GetNode().FindNode("Stick");
        const Node& base = *joystick.GetNode().FindNode("JoystickBase");
        joystick.OnPress(At(Middle));
        joystick.OnDrag(At(Middle + drag));
        const auto isNear = [](Vector3 left, Vector2 right) { return (left.Flat() - right).Length() < 0.01f; };
        EXPECT_TRUE(isNear(stick.AnchoredPosition(), stickPlace)) << fields << stick.AnchoredPosition().x;
        EXPECT_TRUE(isNear(base.AnchoredPosition(), basePlace)) << fields << base.AnchoredPosition().x;
        EXPECT_NEAR(InputManager::JoystickLeft.horizontalValue, value.x, 0.001f) << fields;
        EXPECT_NEAR(InputManager::JoystickLeft.verticalValue, value.y, 0.001f) << fields;
        joystick.OnRelease(At(Middle));
        stage.Step();
        EXPECT_EQ(stick.AnchoredPosition(), Vector3());
        EXPECT_EQ(InputManager::JoystickLeft.horizontalValue, 0);
        // Removed at once, so that the next case has the shared joystick values to itself.
        joystick.GetNode().DestroyNow();
    }
}

TEST_F(ScreenControlsTest, SteeringWheelFollowsTheFingerAtItsOwnSpeed) {
    InputScreenSteering& steering = Open<InputScreenSteering>("{}");
    const Node& wheel = *steering.GetNode().FindNode("steeringTransform");
    steering.OnPress(At(Middle + Vector2(0, 100)));
    steering.OnDrag(At(Middle + Vector2(80, 80)));
    EXPECT_NEAR(InputManager::Steering.relativeAngle, 45, 0.01f);
    steering.OnDrag(At(Middle + Vector2(100, 0)));  // a quarter turn, clockwise
    EXPECT_NEAR(InputManager::Steering.totalAngle, 90, 0.01f);
    stage.Run(1);
    // The finger has turned 90 degrees, but the wheel follows at 10 degrees per second, and
    // clockwise is negative.
    EXPECT_NEAR(wheel.Angle(), -10, 0.01f);
    stage.Run(8);
    // Nine seconds would bring it to -90, but the wheel stops at -70. After the release it turns
    // back at the same speed.
    EXPECT_NEAR(wheel.Angle(), -70, 0.01f);
    steering.OnRelease(At(Middle));
    stage.Run(1);
    EXPECT_NEAR(wheel.Angle(), -60, 0.01f);
}

TEST_F(ScreenControlsTest, SteeringReportsEachTurnOfTheFinger) {
    Open<InputScreenSteering>("{}");
    Input::Press(0, Middle + Vector2(0, 90));
    float turned = 0;
    for (const Vector2 place : {Vector2(60, 60), Vector2(90, 0)}) {
        Input::Move(0, Middle + place);
        stage.Step();
        // The relative angle covers one frame's turn alone: 45 and 45 make 90. Measured from the
        // press it would add up to 135. The finger's distance from the middle differs between the
        // places and does not matter.
        turned += InputManager::Steering.relativeAngle;
    }
    EXPECT_NEAR(turned, 90, 0.01f);
}
