#pragma once

#include "runtime/scene/Camera.h"

// A canvas at the top fills what its camera sees and is `referenceHeight` units high, whatever the screen. One inside
// another keeps its place there and is drawn before (below 0) or after the rest of it by its sorting order.
class Canvas : public Script {
  public:
    Canvas() { roles |= HasCanvas; }

    int SortingOrder() const { return sortingOrder; }
    void SetSortingOrder(int value);
    Ptr<Camera> GetCamera() const { return camera.Get(); }  // none: the screen's own, or that of the canvas around it
    void SetCamera(Ptr<Camera> value);

    bool IsTop() const;
    const Camera& SeenBy() const;
    void FitToCamera();  // done by itself before each frame's layout

    void Describe(Fields& field) override;

  protected:
    void OnEnabled() override;
    void OnDisabled() override;

  private:
    Ref<Camera> camera;
    int sortingOrder = 0;
    float referenceHeight = 630;
};

// Fades all graphics from here down, and can let touches through them.
class CanvasGroup : public Script {
  public:
    CanvasGroup() { roles |= Groups; }

    float Alpha() const { return alpha; }
    void SetAlpha(float value);
    bool IsTouchable() const { return touchable; }
    void SetTouchable(bool value);

    void Describe(Fields& field) override;

  private:
    float alpha = 1;
    bool touchable = true;
};

// Shows, and lets touch, only what lies inside the node's rectangle.
class ClipArea : public Script {
  public:
    ClipArea() { roles |= Clips; }
};
