#pragma once

#include "runtime/scene/Camera.h"

// A top canvas is one without another canvas around it, or with a different camera from the one around it. It fills its
// camera's view and is always `referenceHeight` units high, whatever the screen. Any other canvas keeps its place in
// the canvas around it. The top canvases of one camera are drawn in the order of `sortingOrder`. For a canvas inside
// another, 0 means the tree's order, less means behind the whole outer canvas and more in front of it.
class Canvas : public Script {
  public:
    Canvas() { roles |= HasCanvas; }

    int SortingOrder() const { return sortingOrder; }
    void SetSortingOrder(int value);
    Ptr<Camera> GetCamera() const { return camera.Get(); }  // none: the screen's, or that of the canvas around it
    void SetCamera(Ptr<Camera> value);

    bool IsTop() const;
    const Camera& SeenBy() const;
    void FitToCamera();  // also done automatically before each frame's layout

    void Describe(Fields& field) override;

  protected:
    void OnEnabled() override;
    void OnDisabled() override;

  private:
    Ref<Camera> camera;
    int sortingOrder = 0;
    float referenceHeight = 630;
};

// Fades all graphics on this node and below it, and can let touches pass through them.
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

// Only what lies inside the node's rectangle is shown and can be touched.
class ClipArea : public Script {
  public:
    ClipArea() { roles |= Clips; }
};
