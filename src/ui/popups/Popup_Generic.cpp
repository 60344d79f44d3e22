#include "ui/popups/Popup_Generic.h"

#include "kit/Type.h"
#include "kit/ValueType.h"

const Named<Popup_Generic, GameState> named("Zoror3.Popup_Generic");

void Popup_Generic::Setup(std::string_view message, std::string_view button, Delegate<> buttonClicked,
                          bool backIsAvailable) {
    messageText->SetText(message);
    buttonText->SetText(button);
    buttonCallback = std::move(buttonClicked);
    isBackAvailable = backIsAvailable;
}

void Popup_Generic::OnButtonClick() {
    buttonCallback();
    if (IsLiving()) Back();  // the call may have closed it
}

void Popup_Generic::Back() {
    if (isBackAvailable) GameState::Back();
}

void Popup_Generic::Describe(Fields& field) {
    GameState::Describe(field);
    field("messageText", messageText);
    field("buttonText", buttonText);
    field.Call("OnButtonClick", &Popup_Generic::OnButtonClick);
}
