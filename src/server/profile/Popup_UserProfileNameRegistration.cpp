/*
 * Takes a new profile name from the player, charges for it when asked to, and shows the stored
 * name on the profile page. Setup fills the popup, and from then on each edit of the text decides
 * whether the button works. Submitting checks the name, then spends the coins and stores the name
 * in one step, closes the popup and calls onSubmit, while Back calls onCanceled. The page part
 * reads the name from Names() and draws it again through the callback that it passes along with
 * its request for a new one.
 */
#include "server/profile/Popup_UserProfileNameRegistration.h"

#include <fmt/format.h>

#include "economy/Events.h"
#include "economy/GameProfiler.h"
#include "foundation/base/KeyValueStore.h"
#include "foundation/base/NameSelectionValidator.h"
#include "kit/Text.h"
#include "kit/Type.h"
#include "kit/ValueType.h"
#include "server/profile/UserProfileNameManager.h"
#include "shell/framework/Localization.h"
#include "ui/popups/Popup_ConfirmBox.h"

const Named<Popup_UserProfileNameRegistration, GameState> namedPopup("Popup_UserProfileNameRegistration");
const Named<UserProfileNamePresentation, Base> namedPresentation("UserProfileNamePresentation");

void Popup_UserProfileNameRegistration::Setup(bool newShouldPayCoinToChangeProfileName,
                                              const std::string& currentProfileName, Delegate<> newOnSubmit,
                                              Delegate<> newOnCanceled) {
    shouldPayCoinToChangeProfileName = newShouldPayCoinToChangeProfileName;
    onSubmit = std::move(newOnSubmit);
    onCanceled = std::move(newOnCanceled);
    nameInput->SetText(currentProfileName);
    confirmText->GetNode().SetActive(!shouldPayCoinToChangeProfileName);
    priceElement->SetActive(shouldPayCoinToChangeProfileName);
    priceText->SetText(fmt::to_string(CHANGE_PROFILE_NAME_PRICE));
    // The button stays off until the player enters another name: nobody should pay for the name that he already has, or
    // for a space that his keyboard adds.
    SetConfirmButtonState(false);
    // The handler keeps its own copy of the old name, because the reference given to Setup may be
    // gone when the player types. With the old name "Ana", the text "Ana " is trimmed to "Ana" and
    // leaves the button off, while "Anna" turns it on.
    nameChanges = nameInput->Changed.Connect(*this, [this, currentProfileName](const std::string& text) {
        const std::string_view name = Trimmed(text);
        SetConfirmButtonState(!name.empty() && name != Trimmed(currentProfileName));
    });
}

// Colours both texts, so it needn't know whether Setup has chosen the free look or the one with a
// price.
void Popup_UserProfileNameRegistration::SetConfirmButtonState(bool active) {
    confirmButton->SetInteractable(active);
    for (const Ref<TextAdapter>& text : {confirmText, priceText})
        text->SetColor(active ? activeTextColor : inactiveTextColor);
    coinIcon->SetAlpha(active ? 1 : 0.75f);
}

// A refusal, for the name or for the coins, leaves the popup open and calls neither callback, so
// the player can try again.
void Popup_UserProfileNameRegistration::TrySubmitUserProfileName() {
    const std::string name = nameInput->GetText();
    if (!NameSelectionValidator::IsSelectedNameValid(name))
        return Popup_ConfirmBox::Tell(Localized("Message/NotProperName"));
    // Stays true for a free change, so that the name is stored without a call to TrySpend.
    bool isPaid = true;
    // Spending and storing belong together: if the game ended between them, the player could lose
    // 2000 coins and keep the old name.
    KeyValues().Together([&] {
        if (shouldPayCoinToChangeProfileName) isPaid = Profile().TrySpend(CHANGE_PROFILE_NAME_PRICE, "ChangeUserName");
        if (isPaid) Names().SetCurrentUserProfileName(name);
    });
    if (!isPaid) return Popup_ConfirmBox::Tell(Localized("Message/Purchase/NotEnoughCoin"));
    if (shouldPayCoinToChangeProfileName) Events().Propagate(UpdateGUIEvent(), this);
    Close();
    onSubmit();
}

void Popup_UserProfileNameRegistration::Back() {
    GameState::Back();
    onCanceled();
}

void Popup_UserProfileNameRegistration::Describe(Fields& field) {
    GameState::Describe(field);
    field("nameInput", nameInput);
    field("confirmButton", confirmButton);
    field("confirmText", confirmText);
    field("priceElement", priceElement);
    field("priceText", priceText);
    field("coinIcon", coinIcon);
    field("activeTextColor", activeTextColor);
    field("inactiveTextColor", inactiveTextColor);
    field.Call("TrySubmitUserProfileName", &Popup_UserProfileNameRegistration::TrySubmitUserProfileName);
}

void UserProfileNamePresentation::ShowName() {
    // Before the first choice the text stays as it is on the page.
    if (Names().IsProfileNameEverSet()) nameText->SetText(Names().CurrentUserProfileName());
}

void UserProfileNamePresentation::ChangeName() {
    Names().AskForUserProfileName({*this, &UserProfileNamePresentation::ShowName}, {});
}

void UserProfileNamePresentation::Describe(Fields& field) {
    Base::Describe(field);
    field("nameText", nameText);
    field.Call("ChangeName", &UserProfileNamePresentation::ChangeName);
}
