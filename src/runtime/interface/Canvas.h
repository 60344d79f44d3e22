#pragma once

#include "runtime/scene/Camera.h"

// A canvas at the top, or with another camera than the one around it, fills what its camera sees and is
// `referenceHeight` units high, whatever the screen. Others keep their place in the canvas around them. Those of one
// camera are drawn in the order of `sortingOrder`; inside a canvas, 0 is the tree's order, less lies behind all of it
// and more before it.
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
