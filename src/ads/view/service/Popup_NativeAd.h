#pragma once

#include "runtime/interface/Control.h"
#include "runtime/interface/Image.h"
#include "shell/framework/GameState.h"
#include "shell/framework/LocalText.h"

// An advert that looks like one of the game's own popups.
class Popup_NativeAd : public GameState {
  public:
    // Public, as a network may draw into these parts itself, and listen to clicks on them.
    Ref<LocalText> titleText;
    Ref<LocalText> descriptionText;
    Ref<LocalText> buttonText;
    Ref<Image> adImage;
    Ref<Button> button;

    void Describe(Fields& field) override;
};
