#include "liveops/events/doublecoin/DoubleCoinEventController.h"

#include <algorithm>
#include <fmt/format.h>

#include "economy/Counts.h"
#include "economy/GameProfiler.h"
#include "economy/shop/BrisquelShopCenter.h"
#include "economy/view/shop/ShopPopupCreator.h"
#include "foundation/base/KeyValueStore.h"
#include "liveops/events/common/HasBegunAnew.h"
#include "liveops/events/common/PackageOnSale.h"
#include "liveops/events/doublecoin/DoubleCoinOverlays.h"
#include "liveops/events/doublecoin/DoubleCoinPopups.h"
#include "ui/popups/Popup_FetchableWrapper.h"
#include "ui/rewards/Popup_ClaimReward.h"

namespace DoubleCoin {

namespace {

const LiveEvent<DoubleCoinEventMetaData, DoubleCoinEventController> doubleCoin(
    "Zoror3.LiveOps.DoubleCoin.Data.DoubleCoinEventMetaData", "Zoror3.LiveOps.DoubleCoin.Game.DoubleCoinEventRoot");

// The extra coins of a purchase. Analytics can tell them from the coins that were paid for.
struct MultipliedCoinReward : RewardKind<MultipliedCoinReward, CoinReward> {
    using RewardKind::RewardKind;
    void Apply() override { Profile().ChangeCoin(count, "double_coin"); }
};
const Named<MultipliedCoinReward, Reward> namedReward("MultipliedCoinReward");

}  // namespace

DoubleCoinEventController::DoubleCoinEventController(const DoubleCoinEventMetaData& data) : data(data) {
    if (stored.isEndShown.Get()) stored.isEndShown.Set(false);  // the event has not ended after all
    UpdateButton();
    bought = ServiceLocator::Find<BrisquelShopCenter>().OnPurchaseSucceeded.Connect(
        *this, [this](const ShopPackage&, const PurchaseSuccessResult&) { OnBought(); });
}

// The player's group is fixed when the event begins for him. It is stored in one write with the number of purchases.
const DoubleCoinSettings& DoubleCoinEventController::ChooseSettings() const {
    const bool isBegun = stored.isInitialized.Get();
    const bool isConverted = isBegun ? stored.isConverted.Get() : Profile().PurchaseCount() > 0;
    const DoubleCoinSettings& chosen = data.GetSettings(isConverted);
    if (chosen.multiplier < 1 || chosen.usage < 1)
        throw std::invalid_argument(fmt::format("field '{}' has a 'multiplier' or a 'usage' below 1",
                                                isConverted ? "converted" : "notConverted"));
    if (!isBegun)
        KeyValues().Together([&] {
            stored.isConverted.Set(isConverted);
            stored.leftUsage.Set(chosen.usage);
            stored.isInitialized.Set(true);
        });
    return chosen;
}

// A player who has used up his purchases, or none of them, is still told about the end.
Standing DoubleCoinEventController::StandingOf(const DoubleCoinEventMetaData& data) {
    const DoubleCoinProfiler stored(data);
    const int left = stored.leftUsage.Get();
    // An event from the local calendar ends by the device's clock. If that ran ahead, the event goes on once the clock
    // is right.
    if (stored.isEndShown.Get() && (left <= 0 || data.IsOver())) return Standing::Done;
    const bool isPartlyUsed = left > 0 && left < data.GetSettings(stored.isConverted.Get()).usage;
    const bool isNothingOwed = isPartlyUsed && !MayBePaid(data, stored.inPayment);
    return !stored.isInitialized.Get() || isNothingOwed ? Standing::Playing : Standing::Owed;
}

// --- In the shop

// A package that was already being paid for counts in any case. Others count only before the end, and not while a
// payment is open, because that one may use up the last purchase.
bool DoubleCoinEventController::CountsFor(const HardCurrencyPackage& package) const {
    const bool isPromised = MayBePaid(data, stored.inPayment, package);
    const bool isPaymentOpen = ordered && Purchase::IsInPayment(*ordered);
    return LeftUsage() > 0 && (isPromised || (!data.IsOver() && !isPaymentOpen));
}

void DoubleCoinEventController::OnOrder(const ShopOrderEvent& event) {
    Order& order = event.order;
    const int coins = CoinsIn(*order.package);
    if (coins == 0 || !CountsFor(*order.package)) return;
    const int more = AddClamped(0, std::int64_t{coins} * (Multiplier() - 1));  // at most as many as an int holds
    order.rewards.push_back({.reward = "MultipliedCoinReward", .count = more});
    order.values.push_back(stored.leftUsage.To(LeftUsage() - 1));
    order.inPayment = stored.inPayment;
    ordered = order.package;
}

// After the last purchase, the player is told that there are no more, once the popup with his rewards closes.
void DoubleCoinEventController::OnBought() {
    if (LeftUsage() > 0 || !IsEndDue()) return;
    UpdateButton();
    if (lastRewards) return;  // already waiting for the popup of another purchase
    lastRewards = GameManager::Instance()->GetPopup<Popup_ClaimReward>().Get();
    if (lastRewards) lastRewards->OnCloseEvent.Add({*this, &Event::ShowEndAfterRewards});
}

void DoubleCoinEventController::OnShopOpened(const ShopPopupSetupEvent& event) {
    if (CanApply() || MayBePaid(data, stored.inPayment)) AddOverlays(event.popup, *this, {*this, &Event::OpenFromShop});
}

// --- In the menu

// Called each time that the menu is in front, as players may set their clocks forward, and back.
void DoubleCoinEventController::UpdateButton() {
    if (!CanApply())
        button.reset();
    else if (!button)
        button.emplace(MainMenuButtonsSettings::DoubleCoin, "liveops/doublecoin/MainMenuButton", data,
                       Delegate<>(*this, &Event::OpenFromMenu));
}

void DoubleCoinEventController::ShowIntro(MenuTurn turn) {
    if (!CanApply()) return;
    const auto openShop = [] { ServiceLocator::Find<ShopPopupCreator>().TrySetupMainShop("DoubleCoin", {}); };
    const auto setUp = [this, turn, openShop](Popup_DoubleCoinIntro& popup) {
        popup.Setup(*this, {*this, openShop});
        turn.End();
    };
    OpenPopupAsync<Popup_DoubleCoinIntro>("liveops/doublecoin/Popup_DoubleCoinIntro", {*this, setUp});
}

void DoubleCoinEventController::OpenFromShop() {
    const auto setUp = [this](Popup_DoubleCoinIntro& popup) { popup.Setup(*this, {}); };
    OpenPopupAsync<Popup_DoubleCoinIntro>("liveops/doublecoin/Popup_DoubleCoinIntro", {*this, setUp});
}

// Only the server decides that the event is over: a device's clock that runs ahead must not cost the player his coins.
bool DoubleCoinEventController::IsEndDue() const {
    if (stored.isEndShown.Get() || (ordered && Purchase::IsInPayment(*ordered))) return false;
    const int left = LeftUsage();
    return left <= 0 || (left >= settings.usage && data.HasEnded() && !MayBePaid(data, stored.inPayment));
}

void DoubleCoinEventController::ShowEnd(MenuTurn turn) {
    if (HasBegunAnew(*this)) return stored.isEndShown.Set(true);
    const auto setUp = [this, turn](Popup_DoubleCoinEnd& popup) {
        popup.Setup(Multiplier());
        stored.isEndShown.Set(true);
        turn.End();
    };
    OpenPopupAsync<Popup_DoubleCoinEnd>(
        LeftUsage() > 0 ? "liveops/doublecoin/Popup_DoubleCoinFinish" : "liveops/doublecoin/Popup_DoubleCoinUsed",
        {*this, setUp});
}

}  // namespace DoubleCoin
