#pragma once

#include "runtime/scene/Script.h"

// Shows a part of the world, without perspective. Cameras are drawn one over the other in the order of their depth. In
// addition there is always the screen's own camera. It is drawn last and shows the canvases that have no other camera.
//
// Places on the screen are counted in the window's points from its lower left corner, places in the view from 0 to 1.
class Camera : public Script {
  public:
    float Size() const { return size; }  // half the height that it sees: the smaller, the closer
    void SetSize(float value);
    int Depth() const { return depth; }
    bool Sees(int layer) const { return layers >> layer & 1; }

    float Aspect() const;  // width to height
    Rect Visible() const;  // on the plane through the camera, as if it were not turned

    Vector3 ScreenToWorld(Vector2 point) const { return ViewToWorld(ScreenToView(point)); }
    Vector2 WorldToScreen(Vector3 place) const { return ViewToScreen(WorldToView(place)); }
    Vector3 ViewToWorld(Vector2 point) const;  // on the plane through the camera
    Vector2 WorldToView(Vector3 place) const;
    Vector3 GroundAt(Vector2 point) const;  // the place at height 0 that is seen at this point of the screen
    Vector3 Forward() const;                // the direction in which it looks
    static Vector2 ScreenToView(Vector2 point);
    static Vector2 ViewToScreen(Vector2 point);

    Matrix View() const;  // takes the world to places from -1 to 1

    // The camera that is drawn first.
    static Ptr<Camera> Main();

    void Describe(Fields& field) override;

  protected:
    void OnEnabled() override;
    void OnDisabled() override;

  private:
    float size = 5;
    int depth = 0;
    std::uint32_t layers = ~0u;
};
