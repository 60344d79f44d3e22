#pragma once

#include "foundation/platform/Base.h"
#include "kit/Delegate.h"
#include "runtime/interface/Image.h"

namespace ColorOrder {

// A pin that flies to its place in an arc, even if the place moves meanwhile. The pin in that place appears when this
// one arrives. If the place is gone by then, the flight just ends.
class PlaceEffect : public Base {
  public:
    void Setup(int color, Vector3 newFrom, Node& newTo, Delegate<> newOnArrived);

    void Describe(Fields& field) override;

  protected:
    void Update() override;

  private:
    Vector3 from;  // in world coordinates, like all places here
    Ref<Node> to;
    Delegate<> onArrived;
    float time = 0;
    Ref<Image> pin;
    float duration = 0.32f;
    float heightFactor = 70;
};

}  // namespace ColorOrder
