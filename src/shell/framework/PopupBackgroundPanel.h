#pragma once

#include "runtime/interface/Pointer.h"
#include "runtime/scene/Script.h"

class CanvasGroup;
class GameState;

// What dims the screen behind the topmost popup that wants it. There is one, which moves from popup to popup. A tap on
// it right after that was meant for what had been there before, and does nothing.
class PopupBackgroundPanel : public Script, public ClickHandler {
  public:
    void SetPopup(Ref<GameState> value);
    void Darken();               // before the first popup, from what is left of the last darkness
    void LightUp(Node& canvas);  // behind the last one, which takes the panel's place with it
    void OnClick(const PointerEvent& event) override;

  private:
    Ref<GameState> myPopup;
    double movedAt = 0;
    Ref<CanvasGroup> leaving;
};
