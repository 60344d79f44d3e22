/*
 * Moves the map camera by fingers and by Focus, and measures where it ends up. Input is fed one
 * report at a time with steps of the stage between, and the position is read from the camera's
 * parent node. Glides are measured from the place at release, so the drag itself does not count.
 * Several tests first return to the same place and zoom, which makes their distances comparable.
 */
#include "map/camera/MapCameraController.h"
#include "tests/map/MapStage.h"

namespace {

struct MapCameraTest : testing::Test {
    // The map lies in the x and z plane, so the y of the result is the world's z.
    Vector2 Place() { return {rig->WorldPosition().x, rig->WorldPosition().z}; }
    float Zoom() { return camera->GetMapCamera().Size(); }

    MapStage stage;
    // Opening the map is a side effect of this initializer. It must stay after stage and before
    // rig, whose node is looked up in the opened map.
    Ref<MapCameraController> camera = stage.Open("test").GetCameraController();
    Ref<Node> rig = Scenes::FindNode("cameraParentTransform").Get();
    Waiting waiting;
};

}  // namespace

TEST_F(MapCameraTest, MapFollowsTheFingerAndGlidesOn) {
    EXPECT_EQ(Place(), Vector2(155, -35));
    const Vector2 from{400, 300};
    const Vector3 held = camera->GetMapCamera().GroundAt(from);
    stage.Drag(from, {120, 60});
    const Vector2 dragged = Place();
    // The ground point first under the finger must still be near it after the drag, within 1.5
    // units.
    EXPECT_LT((camera->GetMapCamera().GroundAt(from + Vector2{120, 60}) - held).Length(), 1.5f);
    stage.Run(2);
    EXPECT_GT((Place() - dragged).Length(), 0.2f);
    const Vector2 rested = Place();
    stage.Run(0.5f);
    EXPECT_EQ(Place(), rested);

    camera->canUserControlCamera = false;
    stage.Drag(from, {120, 60});
    stage.Run(0.5f);
    EXPECT_EQ(Place(), rested);
}

// A fast screen may show several frames for each report of the finger's place.
TEST_F(MapCameraTest, GlidesEquallyFarAtAHigherFrameRate) {
    const auto slide = [&](int framesPerMove) {
        const auto show = [&](int moves) {
            // Each move lasts 1/60 second whatever the frame count: one step of 1/60, or two of
            // 1/120. show(60) therefore covers one second in both runs.
            for (int i = 0; i < moves * framesPerMove; ++i) stage.GetRuntime().Step(1 / 60.f / float(framesPerMove));
        };
        camera->Focus({155, -35}, 7, {}, Changing::AtOnce);
        Input::Press(0, {400, 300});
        for (int move = 1; move <= 12; ++move) {
            Input::Move(0, {400 + 10 * float(move), 300});
            show(1);
        }
        const Vector2 dragged = Place();
        Input::Release(0, {520, 300});
        show(60);
        return (Place() - dragged).Length();
    };
    const float usual = slide(1);
    EXPECT_NEAR(slide(2), usual, usual / 5);
}

TEST_F(MapCameraTest, GlidesEquallyFarAfterALateFrame) {
    std::vector<float> slides;
    for (const float whileLate : {0.f, 200.f}) {
        camera->Focus({155, -35}, 7, {}, Changing::AtOnce);
        Input::Press(0, {300, 300});
        for (int move = 1; move <= 12; ++move) {
            Input::Move(0, {300 + 10 * float(move), 300});
            stage.Step();
        }
        // The late run jumps 200 pixels in one frame of 0.1 seconds, after moves of 10 pixels
        // each. This jump must not lengthen the glide by more than a fifth. In the other run the
        // finger stays at 420 and no extra step is made.
        Input::Move(0, {420 + whileLate, 300});
        if (whileLate > 0) stage.GetRuntime().Step(0.1f);
        const Vector2 dragged = Place();
        Input::Release(0, {420 + whileLate, 300});
        stage.Run(1);
        slides.push_back((Place() - dragged).Length());
    }
    // Without this, two glides of zero length would pass as equal.
    EXPECT_GT(slides[0], 0.5f);
    EXPECT_NEAR(slides[1], slides[0], slides[0] / 5);
}

TEST_F(MapCameraTest, StaysWhereAStoryMovesItDuringADrag) {
    Input::Press(0, {400, 300});
    Input::Move(0, {440, 300});
    stage.Step();
    // Control is taken away while the finger is still down. The later release must neither move
    // the map nor start a glide.
    camera->canUserControlCamera = false;
    camera->Focus({160, -40}, 7, {}, Changing::AtOnce);
    Input::Release(0, {440, 300});
    stage.Run(0.5f);
    EXPECT_EQ(Place(), Vector2(160, -40));
}

TEST_F(MapCameraTest, GlidingMapFollowsTheFingerThatCatchesIt) {
    // The flicks alternate in direction and are not followed by a rest, so the map is still moving
    // when the next finger lands.
    for (int flick = 0; flick < 3; ++flick) stage.Drag({500, 300}, {flick % 2 == 0 ? 80.f : -80.f, 0}, 3);
    Vector2 finger{400, 300};
    const auto drag = [&](float by) {
        Input::Move(0, finger += Vector2{by, 0});
        stage.Step();
    };
    Input::Press(0, finger);
    // The ground point is taken after this first move, so only the following 20 moves of 5 pixels
    // are judged.
    drag(15);
    const Vector3 held = camera->GetMapCamera().GroundAt(finger);
    for (int frame = 0; frame < 20; ++frame) drag(5);
    EXPECT_LT((camera->GetMapCamera().GroundAt(finger) - held).Length(), 1);
}

TEST_F(MapCameraTest, TwoFingersZoom) {
    const float before = Zoom();
    Input::Press(0, {500, 300});
    Input::Press(1, {620, 300});
    stage.Step();
    for (int i = 1; i <= 10; ++i) {
        Input::Move(0, {500 - 5.f * float(i), 300});
        Input::Move(1, {620 + 5.f * float(i), 300});
        stage.Step();
    }
    // The fingers spread from 120 to 220 pixels apart, which lowers the size and so brings the map
    // closer.
    EXPECT_LT(Zoom(), before - 1);
    Input::Release(0, {450, 300});
    Input::Release(1, {670, 300});
    stage.Step();
    const Vector2 place = Place();
    stage.Run(0.5f);
    EXPECT_EQ(Place(), place) << "map does not glide after a pinch";
    // The size is set past the controller, which must bring it back to its limit of 12 in the next
    // step.
    camera->GetMapCamera().SetSize(100);
    stage.Step();
    EXPECT_EQ(Zoom(), 12);
}

TEST_F(MapCameraTest, FocusMovesTheCamera) {
    camera->Focus({160, -40}, 7, waiting.Call());
    stage.Run(0.3f);
    EXPECT_EQ(waiting.calls, 0);
    EXPECT_NE(Place(), Vector2(155, -35));
    stage.Run(1);
    EXPECT_EQ(waiting.calls, 1);
    EXPECT_EQ(Place(), Vector2(160, -40));
    EXPECT_EQ(Zoom(), 7);
    camera->Focus({150, -30}, 9, waiting.Call(), Changing::AtOnce);
    // With AtOnce the callback is made inside Focus, before any step.
    EXPECT_EQ(waiting.calls, 2);
    EXPECT_EQ(Place(), Vector2(150, -30));

    Node& item = stage.Select(20).GetNode();
    item.SetWorldPosition({158, 0, -33});
    camera->FocusOnMapItem(item, waiting.Call());
    // The player has no control while the camera travels to an item, and gets it back by the time
    // the callback has been made.
    EXPECT_FALSE(camera->canUserControlCamera);
    stage.Run(3);
    EXPECT_EQ(waiting.calls, 3);
    EXPECT_TRUE(camera->canUserControlCamera);
    EXPECT_NEAR(Place().x, 158, 0.05f);
    EXPECT_NEAR(Place().y, -33, 0.05f);

    MapCameraController::SetCameraStartPosition({150, -40});
    stage.Open("test");
    // The map was opened again, so the node that Place reads has to be looked up anew.
    rig = Scenes::FindNode("cameraParentTransform").Get();
    EXPECT_EQ(Place(), Vector2(150, -40));
}

TEST_F(MapCameraTest, NeverLeavesTheMap) {
    camera->Focus({180, -40}, 9, waiting.Call());
    float farthest = 0;
    while (waiting.calls == 0) {
        stage.Step();
        // The maximum over all frames is kept, since a brief overshoot would not show in the final
        // place. The target 180 lies beyond the edge, and exactly 177 must be reached.
        farthest = std::max(farthest, Place().x);
    }
    EXPECT_EQ(farthest, 177);

    Input::Press(0, {700, 300});
    for (int i = 1; i <= 5; ++i) {
        Input::Move(0, {700 - 60.f * float(i), 300});
        stage.Step();
    }
    Input::Release(0, {400, 300});
    // The maximum carries on from the first part, so the glide after the release may not pass 177
    // in any frame either.
    for (int frame = 0; frame < 30; ++frame) {
        stage.Step();
        farthest = std::max(farthest, Place().x);
    }
    EXPECT_EQ(farthest, 177) << "gliding map stops at its edge";
}
