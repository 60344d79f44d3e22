/*
 * Opens the piggy bank's popup, draws the savings against two goals and sells the saved coins.
 * TryPiggyBankShop waits for the shop before it opens the popup, and Setup then draws everything
 * from the bank's current state. A purchase runs as a chain of callbacks: the popup shows the
 * opened bank, a message tells of the purchase, the coins are presented, and the popup closes.
 * These callbacks are bound to the shop's service and look the popup up again, so they do not
 * depend on it still being open.
 */
#include "economy/view/piggybank/Popup_PiggyBank.h"

#include <fmt/format.h>

#include "economy/Events.h"
#include "economy/view/Purchase.h"
#include "economy/view/shop/ShopPackagePresenter.h"
#include "economy/view/shop/ShopPopupCreator.h"
#include "kit/ValueType.h"
#include "shell/framework/Localization.h"
#include "ui/popups/Popup_ConfirmBox.h"
#include "ui/rewards/RewardGiving.h"

const Named<Popup_PiggyBank, GameState> named("Popup_PiggyBank");

void Popup_PiggyBank::TryPiggyBankShop(Delegate<Popup_PiggyBank&> onOpen) {
    const std::shared_ptr<PiggyBankPackage> package = Bank().GetCurrentPackage();
    // Without a current package nothing opens, and onOpen is not called.
    if (!package) return;
    ShopPopupCreator& shops = ServiceLocator::Find<ShopPopupCreator>();
    const auto open = [package, onOpen = std::move(onOpen)] {
        // Asked inside the callback, because the answer counts at the time the shop is ready, not
        // when the player clicked.
        if (!package->IsForSale())
            return ShopPopupCreator::HandleFailureResult(ShopPopupCreator::FailureResult::PriceQueryFailure);
        if (const Ptr<Popup_PiggyBank> popup = GameManager::Instance()->OpenPopup<Popup_PiggyBank>(package))
            onOpen(*popup);
    };
    shops.OpenWhenReady({shops, open});
}

void Popup_PiggyBank::Setup(std::shared_ptr<PiggyBankPackage> newPackage) {
    package = std::move(newPackage);
    // PriceTextOf reads the package, so it has to be stored first.
    buyButtonPriceText->SetText(PriceTextOf(*package));
    UpdatePiggyBankUI();
}

void Popup_PiggyBank::UpdatePiggyBankUI() {
    // OnPurchaseButtonClick checks the same condition again before it sells.
    buyButton->SetInteractable(Bank().IsFirstGoalReached());
    SetBackgroundImageAndDescription();
    SetProgressBars();
    SetCheckPoints();
    currentSavedCoinText->SetText(fmt::to_string(Bank().CurrentSavedCoins()));
}

void Popup_PiggyBank::SetBackgroundImageAndDescription() {
    const auto show = [this](const std::string& sprite, std::string_view term) {
        imagePlaceholder->SetSprite(sprite);
        descriptionText->SetText(Localized(term));
    };
    // The order matters: a full bank has passed the first goal as well, so the other way round its
    // image would never show.
    if (Bank().IsBankFull())
        show(fullImage, "UI/PiggyBank/PiggyBankSafeIsFull");
    else if (Bank().IsFirstGoalReached())
        show(halfImage, "UI/PiggyBank/PiggyBankFirstCheckpointReached");
    else
        show(emptyImage, "UI/PiggyBank/PiggyBankSafeIsEmpty");
}

void Popup_PiggyBank::SetProgressBars() {
    // A goal of 0 or less counts as reached, which also avoids a division by zero.
    const auto part = [](int coins, int goal) { return goal > 0 ? std::clamp(coins / float(goal), 0.0f, 1.0f) : 1; };
    const int saved = Bank().CurrentSavedCoins(), firstGoal = Bank().FirstGoal();
    firstHalfProgressBar->SetFillAmount(part(saved, firstGoal));
    // The second bar starts where the first one ends. With a first goal of 1000 and a capacity of
    // 3000, 2000 coins fill the first bar and half of the second. With 400 the first is at 0.4,
    // and the second is held at 0 instead of going negative.
    secondHalfProgressBar->SetFillAmount(part(saved - firstGoal, Bank().FullCapacity() - firstGoal));
}

void Popup_PiggyBank::SetCheckPoints() {
    middleCheckpointText->SetText(fmt::to_string(Bank().FirstGoal()));
    lastCheckpointText->SetText(fmt::to_string(Bank().FullCapacity()));
    // In the order of the boxes: the first is reached with a single coin, the second at the first
    // goal, the last when the bank is full.
    const std::array isReached = {Bank().CurrentSavedCoins() > 0, Bank().IsFirstGoalReached(), Bank().IsBankFull()};
    for (std::size_t box = 0; box < isReached.size(); ++box)
        checkpointsBoxPlaceholders.at(box)->SetSprite(
            (isReached[box] ? checkpointsReachedBox : checkpointsNormalBox).at(box));
}

void Popup_PiggyBank::OnPurchaseButtonClick() {
    if (!Bank().IsFirstGoalReached()) return;
    Events().Propagate(PiggyBankIsOnBuy(), this);
    // The sale works on a copy whose count is fixed to the coins saved at this moment. The popup's
    // own package stays as it was, and the later steps use this number even if the bank changes in
    // between.
    const auto sold = std::make_shared<PiggyBankPackage>(*package);
    sold->coinReward.count = Bank().CurrentSavedCoins();

    ShopPopupCreator& shops = ServiceLocator::Find<ShopPopupCreator>();
    const auto close = [] {
        // The popup may have been closed by the time this runs.
        if (const Ptr<Popup_PiggyBank> popup = GameManager::Instance()->GetPopup<Popup_PiggyBank>()) popup->Close();
    };
    // The counter goes up when the coins fly to it, not when the player is told about them.
    const auto addToCounter = [hud = hudPresentationController](int coins) {
        // Without a HUD or a coin counter nothing is added, and the sale goes on.
        const Ptr<HudElement> counter = hud ? hud->TryGetHudElement(HudType::Coin) : nullptr;
        if (counter) counter->Counter().AddDelta(coins);
    };
    const auto showCoins = [&shops, sold, close, addToCounter, hud = hudPresentationController] {
        addToCounter(sold->coinReward.count);
        Rewards::Show(sold->coinReward, {shops, close}, {.isPurchase = true, .hud = hud, .delayBeforeClosing = 1.8f});
    };
    const auto tell = [&shops, sold, showCoins, addToCounter] {
        // Balances the later addition in showCoins: for 1500 coins the counter gets -1500 here and
        // 1500 there. It comes before the event, so that a refresh does not show the coins early.
        addToCounter(-sold->coinReward.count);
        const Ptr<Popup_PiggyBank> popup = GameManager::Instance()->GetPopup<Popup_PiggyBank>();
        if (popup) popup->ShowOpenedBank();
        Events().Propagate(UpdateGUIEvent(), popup.Get());
        Popup_ConfirmBox::Tell(Localized("UI/PiggyBank/PiggyBankPurchased"), {shops, showCoins});
    };
    // Buy gets the copy, so the amount sold is the one that is shown afterwards.
    Purchase::Buy({.package = sold,
                   .page = "Popup_PiggyBank",
                   .from = {"OtherShops", "PiggyBank_Default_" + sold->SkuInCamelCase()}},
                  {shops, tell});
}

// Replaces what UpdatePiggyBankUI drew. Calling that method again would bring back the ordinary
// image and description, but not the bubble.
void Popup_PiggyBank::ShowOpenedBank() {
    imagePlaceholder->SetSprite(brokenImage);
    descriptionText->SetText(Localized("UI/PiggyBank/PiggyBankOpened"));
    currentSavedCoinsBubble->SetActive(false);
}

void Popup_PiggyBank::Describe(Fields& field) {
    GameState::Describe(field);
    field("imagePlaceholder", imagePlaceholder);
    field("fullImage", fullImage);
    field("halfImage", halfImage);
    field("emptyImage", emptyImage);
    field("brokenImage", brokenImage);
    field("firstHalfProgressBar", firstHalfProgressBar);
    field("secondHalfProgressBar", secondHalfProgressBar);
    field("checkpointsBoxPlaceholders", checkpointsBoxPlaceholders);
    field("checkpointsNormalBox", checkpointsNormalBox);
    field("checkpointsReachedBox", checkpointsReachedBox);
    field("middleCheckpointText", middleCheckpointText);
    field("lastCheckpointText", lastCheckpointText);
    field("currentSavedCoinText", currentSavedCoinText);
    field("descriptionText", descriptionText);
    field("buyButtonPriceText", buyButtonPriceText);
    field("buyButton", buyButton);
    field("currentSavedCoinsBubble", currentSavedCoinsBubble);
    field("hudPresentationController", hudPresentationController);
    field.Call("OnPurchaseButtonClick", &Popup_PiggyBank::OnPurchaseButtonClick);
}
