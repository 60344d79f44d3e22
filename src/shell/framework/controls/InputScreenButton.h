/*
 * Declares a touch button that keeps no press state of its own: it writes into one of the records
 * of InputManager, so buttons of the same type act as one.
 */
#pragma once

#include "runtime/interface/Image.h"
#include "runtime/interface/Pointer.h"
#include "shell/framework/controls/InputManager.h"

enum class ScreenButtonType { Jump = 0, Fire = 1, Accelerate = 2, Boost = 3, Break = 4 };

class InputScreenButton : public Script, public PressHandler {
  public:
    void OnPress(const PointerEvent& event) override;
    void OnRelease(const PointerEvent& event) override;
    void Describe(Fields& field) override;

  protected:
    void OnCreated() override;
    void LateUpdate() override;

  private:
    InputManager::Button& Record() const;

    ScreenButtonType type = ScreenButtonType::Jump;
    Ref<Image> pressImage;  // shown over the button while it is pressed
};
