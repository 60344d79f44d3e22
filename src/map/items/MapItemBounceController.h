#pragma once

#include <span>
#include <vector>

#include "foundation/platform/Base.h"

// Squashes and stretches items that are touched.
class MapItemBounceController : public Base {
  public:
    void DoBounce(Node& mapItem);  // ignored while the item still bounces
    void DoBounce(std::span<const Ref<Node>> mapItems);

    void Describe(Fields& field) override;

  private:
    float duration = 0.12f;
    float scaleAnimationFactor = 0.06f;
    float localMoveAnimationFactor = 0.25f;
    std::vector<Ref<Node>> inBouncingTransforms;
};
