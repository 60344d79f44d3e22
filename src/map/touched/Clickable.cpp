/*
 * Turns touches on a map object into taps, handing each touch to the item above first, if there is
 * one. OnPress decides whether the touch may count, OnLeave cancels it, and OnRelease reports the
 * tap if it is still valid.
 */
#include "map/touched/Clickable.h"

#include "kit/ValueType.h"
#include "map/items/MapItem_UserSelect.h"
#include "runtime/scene/Time.h"
#include "ui/menu/MainMenu.h"

const Named<Clickable, Base> named("Clickable");

bool Clickable::IsMapInFront() { return bool(As<MainMenu>(GameManager::Instance()->CurrentPopup())); }

Ptr<PressHandler> Clickable::ItemAbove() const {
    const Ptr<MapItem_UserSelect_Single> item = GetNode().FindAbove<MapItem_UserSelect_Single>();
    return item ? item.Get() : nullptr;
}

void Clickable::OnPress(const PointerEvent& event) {
    if (const auto item = ItemAbove()) item->OnPress(event);
    correctClicked = MayAnswer();
    if (!correctClicked) return;
    clickDownTime = Time::Now();
    onClickDown.Raise();
    clickDown();
}

void Clickable::OnLeave(const PointerEvent& event) {
    if (const auto item = ItemAbove()) item->OnLeave(event);
    correctClicked = false;  // the player is moving the map
}

void Clickable::OnRelease(const PointerEvent& event) {
    const auto item = ItemAbove();
    if (item) item->OnRelease(event);
    // A long press on an item opens the choice of its look. Anywhere else it counts as a tap.
    const bool isTap = !item || Time::Now() - clickDownTime < clickErrorTime;
    // The exchange clears the flag in every case, so one press gives at most one tap. MayAnswer is
    // asked again, as a popup may have opened meanwhile. Under an item, with the default limit,
    // 0.1 seconds is a tap and 0.2 is not.
    if (!std::exchange(correctClicked, false) || !isTap || !MayAnswer()) return;
    onClickUp.Raise();
    clickUp();
}

void Clickable::Describe(Fields& field) {
    Base::Describe(field);
    field("clickErrorTime", clickErrorTime);
    field("workWhilePopupIsOpen", workWhilePopupIsOpen);
    field("onClickDown", clickDown);
    field("onClickUp", clickUp);
}
