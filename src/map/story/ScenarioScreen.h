#pragma once

#include "foundation/platform/Base.h"
#include "runtime/interface/Canvas.h"
#include "shell/framework/LocalText.h"

// Covers the whole map with a caption for a while.
class ScenarioScreen : public Base {
  public:
    void Setup(const std::string& text, Delegate<> onFinish);  // `onFinish` is called when it begins to fade out

    void Describe(Fields& field) override;

  private:
    Routine Show(Delegate<> onFinish);

    Ref<CanvasGroup> screen;
    Ref<LocalText> screenText;
    float fadeSpeed = 1;     // per second
    float delayDuraion = 2;  // seconds between the fades
};
