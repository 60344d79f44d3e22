/*
 * Fills two popups around the purchase of a farm level. The first keeps the controller and one
 * farm, and redraws level, profit and price from the mine panel handler, at setup and whenever the
 * main handler signals OnDataChanged. Its purchase click asks the same handler to buy. Only a
 * purchase that went through and carries a foundBefore count opens the second popup, which chooses
 * its look by that count and leads on to the daily combo popup when claimed.
 */
#include "liveops/events/chickenclicker/lobby/Popup_ChickenClickerFarm.h"

#include <algorithm>

#include "kit/Numbers.h"
#include "kit/ValueType.h"
#include "liveops/events/chickenclicker/ChickenClickerEventController.h"
#include "liveops/events/chickenclicker/NumberUtility.h"
#include "liveops/events/chickenclicker/lobby/Popup_ChickenClickerDailyCombo.h"
#include "shell/framework/Localization.h"
#include "ui/popups/Popup_FetchableWrapper.h"

namespace ChickenClicker {

const Named<Popup_ChickenClickerFarm, GameState> named("Popup_ChickenClickerFarm");
const Named<Popup_ChickenClickerDailyComboUnlocked, GameState> namedUnlocked("Popup_ChickenClickerDailyComboUnlocked");

void Popup_ChickenClickerFarm::Setup(ChickenClickerEventController& newEvent, const ChickenClickerFarm& newFarm) {
    event = newEvent;
    farm = newFarm;
    icon->SetSprite(farm->icon.resourcePath);
    titleText->SetText(farm->title.GetValue());
    descriptionText->SetText(farm->description.GetValue());
    // Picture, title and description are set once above. The signal redraws only what depends on
    // the level and on what the player can pay.
    dataChanged = event->Main().OnDataChanged.Connect(*this, &Popup_ChickenClickerFarm::UpdateCardVisuals);
    UpdateCardVisuals();
}

void Popup_ChickenClickerFarm::UpdateCardVisuals() {
    const ChickenClickerMinePanelHandler& mine = event->MinePanel();
    levelText->SetText(Localized("ChickenClicker/Farm/Level", mine.LevelOf(*farm)));
    profitText->SetText(Localized("ChickenClicker/Lobby/Profit", GroupedText(mine.ProfitGainOf(*farm))));
    priceText->SetText(NumberUtility::Simplify(mine.PriceOf(*farm)));
    purchaseButton->SetInteractable(mine.CanPurchaseFarm(*farm));
}

void Popup_ChickenClickerFarm::OnPurchaseClick() {
    const FarmPurchase purchase = event->MinePanel().PurchaseFarm(*farm);
    if (!purchase.isBought) return;
    purchaseSound->Play();
    // This tests whether there is a count, not its value: a foundBefore of 0 still opens the
    // popup.
    if (!purchase.foundBefore) return;
    // The popup opens later, when the local purchase is gone, so the count is copied into the
    // lambda. The event and the farm are read through this at that time.
    const auto setUp = [this, foundBefore = *purchase.foundBefore](Popup_ChickenClickerDailyComboUnlocked& popup) {
        popup.Setup(*event, *farm, foundBefore);
    };
    OpenPopupAsync<Popup_ChickenClickerDailyComboUnlocked>(
        "liveops/chickenclicker/Popup_ChickenClickerDailyComboUnlocked", {*this, setUp});
}

void Popup_ChickenClickerFarm::Describe(Fields& field) {
    GameState::Describe(field);
    field("icon", icon);
    field("titleText", titleText);
    field("descriptionText", descriptionText);
    field("levelText", levelText);
    field("profitText", profitText);
    field("priceText", priceText);
    field("purchaseButton", purchaseButton);
    field("purchaseSound", purchaseSound);
    field.Call("OnPurchaseClick", &Popup_ChickenClickerFarm::OnPurchaseClick);
}

void Popup_ChickenClickerDailyComboUnlocked::Setup(ChickenClickerEventController& newEvent,
                                                   const ChickenClickerFarm& farm, int foundBefore) {
    event = newEvent;
    icon->SetSprite(farm.icon.resourcePath);
    titleText->SetText(farm.title.GetValue());
    rewardText->SetText(
        Localized("ChickenClicker/DailyCombo/Reward", GroupedText(std::int64_t(event->Data().dailyCombo.reward))));
    // The count of farms found earlier is the index of the look, and higher counts stay at the
    // last one: with three looks, 0 gives the first and 5 gives min(5, 2) = 2. Without looks the
    // level is -1 and the loop does nothing.
    const int level = std::min(foundBefore, static_cast<int>(levels.size()) - 1);
    for (int i = 0; const Ref<Node>& look : levels) look->SetActive(i++ == level);
}

void Popup_ChickenClickerDailyComboUnlocked::OnClaimClick() {
    Close();
    // The event is still read after Close, so the popup has to outlive that call.
    Popup_ChickenClickerDailyCombo::OpenIfFound(*event);
}

void Popup_ChickenClickerDailyComboUnlocked::Describe(Fields& field) {
    GameState::Describe(field);
    field("icon", icon);
    field("titleText", titleText);
    field("rewardText", rewardText);
    field("levels", levels);
    field.Call("OnClaimClick", &Popup_ChickenClickerDailyComboUnlocked::OnClaimClick);
}

}  // namespace ChickenClicker
