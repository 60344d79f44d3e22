/*
 * Registers the popup under its name and describes its parts by name, following the fields of its
 * base.
 */
#include "ads/view/service/Popup_NativeAd.h"

#include "kit/ValueType.h"

const Named<Popup_NativeAd, GameState> named("Popup_NativeAd");

void Popup_NativeAd::Describe(Fields& field) {
    GameState::Describe(field);
    field("titleText", titleText);
    field("descriptionText", descriptionText);
    field("buttonText", buttonText);
    field("adImage", adImage);
    field("button", button);
}
