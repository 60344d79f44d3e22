#pragma once

#include "kit/Signal.h"
#include "runtime/interface/Graphic.h"
#include "runtime/interface/Pointer.h"
#include "runtime/templates/Reaction.h"

// Something that can be pressed. Its graphic's colour shows whether it is pressed or cannot be used.
class Control : public Script, public PressHandler {
  public:
    bool IsInteractable() const { return interactable; }
    void SetInteractable(bool value);
    bool IsPressed() const { return pressed; }

    Color NormalColor() const { return normalColor; }
    Color PressedColor() const { return pressedColor; }
    Color DisabledColor() const { return disabledColor; }

    void OnPress(const PointerEvent& event) override;
    void OnRelease(const PointerEvent& event) override;

    void Describe(Fields& field) override;

  protected:
    void OnEnabled() override;
    void OnDisabled() override;
    virtual void ShowState();  // called whenever the state changes
    Color StateColor() const { return !interactable ? disabledColor : pressed ? pressedColor : normalColor; }

  private:
    Ref<Graphic> target;  // by default the graphic of its own node
    Color normalColor = Color::White;
    Color pressedColor{0.78f, 0.78f, 0.78f, 1};
    Color disabledColor{0.78f, 0.78f, 0.78f, 0.5f};
    bool interactable = true;
    bool pressed = false;
};

class Button : public Control, public ClickHandler {
  public:
    Signal<> Clicked;

    void OnClick(const PointerEvent& event) override;
    void Click();  // as if it had been touched; does nothing while it cannot be used

    void Describe(Fields& field) override;

  private:
    Reaction click;
};
