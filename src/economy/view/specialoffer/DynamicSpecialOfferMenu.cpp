/*
 * Keeps one current offer and shows it as a button in the main menu and as a popup, which opens on
 * a click or by a menu task. When the menu opens, the offer is chosen; if its price is missing,
 * the prices are queried, and their arrival chooses again and places the button. Button and popup
 * both read the same offer and refuse to appear without a valid one. A purchase ends the menu's
 * turn, shows the rewards and then removes the button.
 */
#include "economy/view/specialoffer/DynamicSpecialOfferMenu.h"

#include "economy/Events.h"
#include "economy/shop/BrisquelShopCenter.h"
#include "economy/view/Purchase.h"
#include "economy/view/shop/ShopPopupCreator.h"
#include "economy/view/specialoffer/Popup_DynamicSpecialOffer.h"
#include "kit/ValueType.h"
#include "runtime/scene/Time.h"
#include "runtime/templates/Template.h"
#include "server/ServerConfigManager.h"
#include "shell/framework/Utilities.h"
#include "ui/menu/MainMenuButtonBoard.h"
#include "ui/rewards/RewardGiving.h"

const Named<DynamicSpecialOfferMenuUI, Base> named("DynamicSpecialOfferSpace.DynamicSpecialOfferMenuUI");

void DynamicSpecialOfferMenuUI::Setup(std::string_view discount, Question<std::optional<int>> newRemainingTime,
                                      Delegate<> newOnClick) {
    offAmountText->SetText(discount);
    remainingTime = std::move(newRemainingTime);
    onClick = std::move(newOnClick);
}

Routine DynamicSpecialOfferMenuUI::CountDown() {
    // The routine starts when the button is enabled, which can be before Setup has handed over
    // `remainingTime`. Waiting one frame lets Setup come first.
    co_await NextFrame();
    // The loop ends when there is no value any more. Zero seconds is still a value and is shown.
    while (const std::optional<int> seconds = remainingTime()) {
        offerTimerText->SetText(Quorvix::Utilities::GetFormatedTime(*seconds));
        co_await Seconds(1);
    }
    GetNode().Destroy();
}

void DynamicSpecialOfferMenuUI::Describe(Fields& field) {
    Base::Describe(field);
    field("offerTimerText", offerTimerText);
    field("offAmountText", offAmountText);
    field.Call("OnClick", &DynamicSpecialOfferMenuUI::OnClick);
}

DynamicSpecialOfferMenu::DynamicSpecialOfferMenu() {
    ServiceLocator::Register(*this);
    PlaceButton();
}

// When the menu opens for the first time in a run, the store has not yet told what the offer costs.
void DynamicSpecialOfferMenu::CheckForOffer() {
    offer = manager.CheckForSpecialOffer();
    // There are two reasons to ask for prices: an offer was found but its price is not valid, or
    // no offer was found because the manager still waits for prices.
    if (offer ? !MoneyUtilities::IsValid(offer->price) : manager.IsWaitingForPrices())
        ServiceLocator::Find<BrisquelShopCenter>().QueryPrices({*this, &DynamicSpecialOfferMenu::OnPricesTold}, {});
}

// The offer may have to be chosen by its price. Or the server may have replaced its package meanwhile.
void DynamicSpecialOfferMenu::OnPricesTold() {
    if (!popup) offer = manager.CheckForSpecialOffer();  // an open popup sells what it shows
    PlaceButton();
}

void DynamicSpecialOfferMenu::PlaceButton() {
    ServiceLocator::Find<MainMenuButtonBoard>().RegisterButton("SpecialOffer", MainMenuButtonsSettings::SpecialOffer,
                                                               {*this, &DynamicSpecialOfferMenu::CreateButton});
}

void DynamicSpecialOfferMenu::CreateButton(Node& column) {
    // The old button goes first, so placing again never leaves two, and none remains if the offer
    // has gone or has no price.
    HideButton();
    if (!offer || !MoneyUtilities::IsValid(offer->price)) return;
    const Ptr<DynamicSpecialOfferMenuUI> placed =
        Template::Find("Moldes/shop/SpecialOfferButton")->Place<DynamicSpecialOfferMenuUI>(column);
    button = placed->GetNode();
    placed->Setup(offer->tag.GetValue(), {manager, &DynamicSpecialOfferManager::UpdateCurrentOfferTimer},
                  {*this, &DynamicSpecialOfferMenu::OnButtonClick});
}

void DynamicSpecialOfferMenu::HideButton() {
    if (button) button->Destroy();
}

void DynamicSpecialOfferMenu::ForceShowDynamicSpecialOffer(int offerIndex) {
    offer = manager.ForceSpecialOffer(offerIndex);
    PlaceButton();
}

// --- The popup

bool DynamicSpecialOfferMenu::CanShowDynamicSpecialOffer() const {
    constexpr double TimeToOpenSpecialOfferPopup = 900;
    // Before the first automatic opening `lastOpenedByItself` is empty, and the interval does not
    // count. After an opening at 100 the next one can come at 1000. Openings by click do not
    // restart the interval, as only ShowByItself sets the time.
    return ServiceLocator::Find<ServerConfigManager>().IsPlayerGotAtLeastOneServerData() && offer &&
           MoneyUtilities::IsValid(offer->price) &&
           (!lastOpenedByItself || Time::RealNow() - *lastOpenedByItself >= TimeToOpenSpecialOfferPopup);
}

void DynamicSpecialOfferMenu::ShowByItself(MenuTurn turn) {
    OpenSpecialOfferPopup(turn);
    lastOpenedByItself = Time::RealNow();
}

void DynamicSpecialOfferMenu::OnButtonClick() {
    // No menu task has started this, so the popup gets an empty turn.
    ServiceLocator::Find<ShopPopupCreator>().OpenWhenReady({*this, [this] { OpenSpecialOfferPopup({}); }});
}

int DynamicSpecialOfferMenu::GetOfferPopupFeatureArtIndex(int previousOfferIndex, int repeatingOffersCount) {
    // With 10 repeating offers a third is 3: indices 0 to 2 give picture 0, 3 to 5 give 1, and 6
    // to 9 give 2, so the remainder falls to the last picture. A negative index gives picture 0.
    const int third = repeatingOffersCount / 3;
    if (previousOfferIndex < 0 || previousOfferIndex < third) return 0;
    return previousOfferIndex < third * 2 ? 1 : 2;
}

// A return without using `turn` lets the menu's other tasks go on.
void DynamicSpecialOfferMenu::OpenSpecialOfferPopup(MenuTurn turn) {
    if (!offer || !ShopPopupCreator::IsValidToOpen(*offer)) return;
    // Both handlers keep their own copy of the turn. Buying ends it, while closing lets the menu's
    // other tasks go on.
    const auto buy = [this, turn] {
        turn.End();
        Buy();
    };
    popup = GameManager::Instance()
                ->OpenPopup<Popup_DynamicSpecialOffer>(
                    *offer, GetOfferPopupFeatureArtIndex(manager.PreviousOfferIndex(), manager.RepeatingOffersCount()),
                    Delegate<>(*this, buy), Delegate<>(*this, [turn] { turn.GoOn(); }))
                .Get();
}

void DynamicSpecialOfferMenu::Buy() {
    const auto onShown = [this] {
        Events().Propagate(UpdateGUIEvent(), this);
        HideButton();
    };
    // The offer is captured as it is now, since the member may be replaced before the payment is
    // through. The rewards shown are then still those of the package that was bought.
    const auto show = [this, bought = offer, onShown] {
        Rewards::Show(bought->Rewards(), {*this, onShown}, {.isPurchase = true});
        if (popup) popup->Close();
    };
    Purchase::Buy({.package = offer,
                   .values = manager.ValuesOnceBought(),
                   .page = "map",
                   .from = {"OtherShops", "SpecialOffer_Dynamic_" + offer->SkuInCamelCase()},
                   .inPayment = manager.InPayment()},
                  {*this, show});
}
