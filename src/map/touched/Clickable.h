#pragma once

#include "foundation/platform/Base.h"
#include "kit/Signal.h"
#include "runtime/interface/Pointer.h"
#include "runtime/templates/Reaction.h"

// Something on the map that answers to a tap, as long as no popup but the main menu is open. If it is part of an item
// whose look can be chosen, that item gets the touches, too.
class Clickable : public Base, public PressHandler, public ClickHandler {
  public:
    Signal<> onClickDown;
    Signal<> onClickUp;  // not after a press that was long enough to open the choice of an item's look

    void OnPress(const PointerEvent& event) override;
    void OnLeave(const PointerEvent& event) override;
    void OnRelease(const PointerEvent& event) override;
    void OnClick(const PointerEvent&) override {}  // its taps do not find what is hidden in the item around it

    static bool IsMapInFront();  // no popup but the main menu is open

    void Describe(Fields& field) override;

  private:
    bool MayAnswer() const { return workWhilePopupIsOpen || IsMapInFront(); }
    Ptr<PressHandler> ItemAbove() const;

    float clickErrorTime = 0.15f;  // seconds; a longer press on an item with a choice of looks is no tap
    bool workWhilePopupIsOpen = false;
    Reaction clickDown, clickUp;  // the template's own
    double clickDownTime = 0;
    bool correctClicked = false;
};
