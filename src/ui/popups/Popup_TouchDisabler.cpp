#include "ui/popups/Popup_TouchDisabler.h"

#include "kit/ValueType.h"

void Popup_VideoBlackUnderlay::Setup(Camera& camera) { renderCanvas->SetCamera(camera); }

void Popup_VideoBlackUnderlay::Describe(Fields& field) {
    GameState::Describe(field);
    field("renderCanvas", renderCanvas);
}
