#pragma once

#include "foundation/base/Completion.h"
#include "foundation/platform/Base.h"
#include "runtime/interface/Mesh.h"
#include "runtime/motion/Curve.h"

// Lets a strip of light run over what has been restored, one thing at a time.
class MapItemGloryShineController : public Base {
  public:
    bool CanShine(const Node& shining) const;  // whether it has a mesh, and nothing else shines
    void ApplyGloryShine(Node& shining, Completion onEffectEnd);

    void Describe(Fields& field) override;

  protected:
    void Update() override;

  private:
    Curve shineAnimationCurve = Curve::Smooth();  // the way that is done, over the time; both from 0 to 1
    float shineDuration = 0.8f;
    float shineWidth = 0.5f;
    float shineSmooth = 0.6f;
    float shineDirection = 35;  // degrees

    Ref<Mesh> mesh;  // while it shines
    MeshShine shine;
    float spentTime = 0;
    Completion onEnd;
};
