/*
 * Adds the piggy bank to the main menu and keeps its button in step with the savings. The icon is
 * chosen when the button starts and again at each UpdateGUIEvent. If the bank is full, that also
 * starts the bubble's routine, which waits, appears and hides again. A click cuts the bubble short
 * and opens the popup.
 */
#include "economy/view/piggybank/PiggyBankButton.h"

#include "economy/Events.h"
#include "economy/view/piggybank/Popup_PiggyBank.h"
#include "kit/ValueType.h"
#include "runtime/templates/Template.h"
#include "shell/framework/GameManager.h"

const Named<PiggyBankFullNotifBubbleController, Base> namedBubble(
    "Zoror3.PiggyBank.PiggyBankFullNotifBubbleController");
const Named<PiggyBankMainMenuController, Base> namedPiggyBankMainMenuController(
    "Zoror3.PiggyBank.PiggyBankMainMenuController");

Routine PiggyBankFullNotifBubbleController::ShowForAWhile() {
    co_await Seconds(showDelay);
    // Popups that open with the menu would hide it.
    co_await Until([this] { return GameManager::Instance()->IsInTopPopup(GetNode()); });
    if (!Bank().IsBankFull()) co_return;  // it was sold meanwhile
    bubbleObject->SetActive(true);
    bubbleAnimation->Play("Appear");
    co_await Seconds(presentingTime);
    bubbleAnimation->Play("Hide");
    // The object stays active until the clip has played, or the bubble would vanish at once.
    co_await Seconds(bubbleAnimation->LengthOf("Hide"));
    bubbleObject->SetActive(false);
}

void PiggyBankFullNotifBubbleController::InstantClose() {
    StopRoutines();
    // A stopped routine never reaches its own last line, so the bubble has to be hidden here.
    bubbleObject->SetActive(false);
}

void PiggyBankFullNotifBubbleController::Describe(Fields& field) {
    Base::Describe(field);
    field("showDelay", showDelay);
    field("presentingTime", presentingTime);
    field("bubbleObject", bubbleObject);
    field("bubbleAnimation", bubbleAnimation);
}

void PiggyBankMainMenuController::UpdatePiggyBankIcon() {
    // Show ignores calls during a run. Once that is over, the next update shows the bubble again
    // if the bank is still full.
    if (Bank().IsBankFull()) fullBankNotifController->Show();
    // The full icon already appears at the first goal, before the bubble does. With a first goal
    // of 1000, 0 coins give the empty icon, 400 the half full one and 1000 the full one.
    buttonImage->SetSprite(Bank().IsFirstGoalReached()      ? fullIcon
                           : Bank().CurrentSavedCoins() < 1 ? emptyIcon
                                                            : halfFullIcon);
}

void PiggyBankMainMenuController::OpenPiggyBankPopup() {
    fullBankNotifController->InstantClose();
    Popup_PiggyBank::TryPiggyBankShop();
}

void PiggyBankMainMenuController::Describe(Fields& field) {
    Base::Describe(field);
    field("fullBankNotifController", fullBankNotifController);
    field("buttonImage", buttonImage);
    field("emptyIcon", emptyIcon);
    field("halfFullIcon", halfFullIcon);
    field("fullIcon", fullIcon);
    field.Call("OpenPiggyBankPopup", &PiggyBankMainMenuController::OpenPiggyBankPopup);
}

PiggyBankServices::PiggyBankServices() {
    ServiceLocator::Register(manager);
    ServiceLocator::Find<MainMenuButtonBoard>().RegisterButton("PiggyBank", MainMenuButtonsSettings::PiggyBank,
                                                               {*this, &PiggyBankServices::CreateButton});
}

void PiggyBankServices::CreateButton(Node& column) {
    // The lock is checked when the column is filled, so a bank unlocked later gets its button the
    // next time that happens.
    if (manager.IsUnlocked()) Template::Find("Moldes/shop/PiggyBankButton")->Place(column);
}
