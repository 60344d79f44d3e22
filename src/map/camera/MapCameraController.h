#pragma once

#include <string>

#include "foundation/platform/Base.h"
#include "kit/Delegate.h"
#include "map/Changing.h"
#include "map/camera/TouchInput.h"
#include "runtime/scene/Camera.h"

// Moves the map's camera with the player's fingers, and for the story. The camera hangs on a rig above the place in the
// middle of the screen. The camera's size is the zoom: a larger size shows more.
class MapCameraController : public Base, public ISingleFingerHandler, public IPinchHandler {
  public:
    bool canUserControlCamera = true;

    // `onFinish` is called once, even if another move begins meanwhile. With Changing::AtOnce it is called before Focus
    // returns. Places are x and z of the world.
    void Focus(Vector2 newTargetPosition, float newZoom, Delegate<> onFinish, Changing changing = Changing::Animated);
    // Brings the item into view without a change of the zoom. The player cannot move the camera meanwhile.
    void FocusOnMapItem(const Node& item, Delegate<> onFinish);

    // Where the rig is when the map opens.
    static Vector2 CameraStartPosition();
    static void SetCameraStartPosition(Vector2 value);
    static std::string GetStartPosString(int vectorIndex);

    Camera& GetMapCamera() const { return *mapCamera; }
    Vector3 OffsetBetweenCameraAndParent() const;

    void OnSingleFingerDown(Vector2 position) override;
    void OnSingleFingerUp(Vector2 position) override;
    void OnSingleFingerDrag(Vector2 delta) override;
    void OnPinchStart() override { isPinching = true; }
    void OnPinchEnd() override { isPinching = true; }
    void OnPinchZoom(float gapDelta) override;

    void Describe(Fields& field) override;

  protected:
    void OnCreated() override;
    void Update() override;

  private:
    Routine MoveCameraToOffset();
    void Arrive(const Delegate<>& onFinish);
    void ClampPosition();
    void MoveTowardsTarget();
    void MoveRig(Vector3 by);
    void RememberDrag();

    static constexpr float maxMoveSpeed = 8;     // units a second
    static constexpr float maxZoomSpeed = 2.5f;  // of the camera's size, a second

    Ref<Camera> mapCamera;
    Ref<Node> cameraParentTransform;
    float cameraMinSize = 5, cameraMaxSize = 12;
    Vector2 cameraMinPos, cameraMaxPos;  // of the rig at a size of 10; its x and z

    Vector3 moveTargetPosition;
    float zoomTargetValue = 0;
    float moveSpeed = 0, zoomSpeed = 0;
    bool focusing = false;

    Vector3 movementInFrame;
    Vector3 recentMovement;  // of the finger, in its last moments
    float recentTime = 0;    // the time that this movement took
    Vector3 slideSpeed;      // units a second
    RunningRoutine slide;
    bool shouldSlide = false;
    bool isPinching = false;  // then the finger that is left does not make the map slide
};
