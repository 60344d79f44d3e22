#pragma once

#include "runtime/interface/Pointer.h"
#include "runtime/scene/Script.h"

class CanvasGroup;
class GameState;

// Dims the screen behind the topmost popup that wants it. There is only one panel, which moves from popup to popup. A
// tap right after it has moved is ignored, as it was meant for what was there before.
class PopupBackgroundPanel : public Script, public ClickHandler {
  public:
    void SetPopup(Ref<GameState> value);
    void Darken();               // for the first popup; begins with what is left of the last fade
    void LightUp(Node& canvas);  // after the last popup; a copy fades out on the canvas
    void OnClick(const PointerEvent& event) override;

  private:
    Ref<GameState> myPopup;
    double movedAt = 0;
    Ref<CanvasGroup> fadingCopy;
};
