/*
 * Shows a message while the player waits, and lets a controller open and close that box.
 */
#include "ui/popups/Popup_WaitBox.h"

#include "kit/Type.h"
#include "kit/ValueType.h"
#include "shell/framework/GameManager.h"
#include "shell/framework/Localization.h"

const Named<Popup_WaitBox, GameState> named("Popup_WaitBox");

void Popup_WaitBox::Setup(std::string_view message) { messageText->SetText(message); }

void Popup_WaitBox::Describe(Fields& field) {
    GameState::Describe(field);
    field("messageText", messageText);
}

void WaitingScreenController::BegingWaiting() {
    // A further call while the box is there changes nothing, so a single CloseWaiting ends them
    // all.
    if (popup_WaitBox) return;
    popup_WaitBox = GameManager::Instance()->OpenPopup<Popup_WaitBox>(Localized("Message/General/Wait")).Get();
    if (popup_WaitBox) close = Delegate<>(*popup_WaitBox, &GameState::Close);
}

void WaitingScreenController::CloseWaiting() { close(); }
