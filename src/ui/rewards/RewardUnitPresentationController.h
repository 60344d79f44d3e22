#pragma once

#include "foundation/platform/Base.h"
#include "runtime/interface/Image.h"
#include "ui/menu/HudElement.h"

// A part of a reward on its way to the resource's counter, which grows when it arrives.
class RewardUnitPresentationController : public Base {
  public:
    void Setup(HudElement& hud, int newValue);
    void FadeOut(float duration);  // fades it in, despite the name
    void MoveToHud(float duration);

    void Describe(Fields& field) override;

  private:
    Ref<Image> image;
    Ref<HudElement> hudElement;
    int value = 0;
};
