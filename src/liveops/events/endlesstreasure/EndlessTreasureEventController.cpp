/*
 * Sells the packages of a chain one after the other, where the number of bought steps decides
 * which is next. The constructor checks the configuration, Show opens the popup, and Buy sends the
 * next package to payment together with the progress it brings. When the purchase is done, its
 * rewards are shown and the popup is refreshed if it is open. StandingOf works from stored values
 * alone, as it has no controller to ask.
 */
#include "liveops/events/endlesstreasure/EndlessTreasureEventController.h"

#include <fmt/format.h>

#include "economy/view/Purchase.h"
#include "liveops/events/common/SendOnce.h"
#include "liveops/events/endlesstreasure/Popup_EndlessTreasure.h"
#include "ui/popups/Popup_FetchableWrapper.h"
#include "ui/rewards/RewardGiving.h"

namespace EndlessTreasure {

namespace {

const LiveEvent<EndlessTreasureEventMetaData, EndlessTreasureEventController> endlessTreasure(
    "Zoror3.LiveOps.EndlessTreasure.Data.EndlessTreasureEventMetaData",
    "Zoror3.LiveOps.EndlessTreasure.Game.EndlessTreasureEventRoot");

void UpdateOpenPopup() {
    // The popup may have been closed while a payment was running, and then there is nothing to
    // refresh.
    if (const auto popup = GameManager::Instance()->GetPopup<Popup_EndlessTreasure>()) popup->UpdateVisuals();
}

}  // namespace

EndlessTreasureEventController::EndlessTreasureEventController(const EndlessTreasureEventMetaData& data) : data(data) {
    // The chain must not be empty, as the position of a step in it is found by dividing by its
    // size.
    if (chain.Get().empty())
        throw std::invalid_argument(
            fmt::format("field '{}' has no packages", isConvertedUser ? "convertedUserPackages" : "packages"));
    if (data.shownPackageCount < 2 || data.shownPackageCount > 100)
        throw std::invalid_argument(
            fmt::format("field 'shownPackageCount' is {} instead of 2 to 100", data.shownPackageCount));
    // Comes after the checks, so an event with a faulty configuration reports no activation.
    SendOnce(stored.key + "_IS_EVENT_ACTIVATION_ANALYTICS_SENT", FactOf("EventActivation"));
}

Standing EndlessTreasureEventController::StandingOf(const EndlessTreasureEventMetaData& data) {
    const EndlessTreasureProfiler stored(data);
    const auto& chain = data.ChainFor(PersistentBool(stored.isConvertedKey).Get());
    // Returns before the division by the chain's size below.
    if (chain.empty()) return Standing::Playing;
    // The chain starts over after its last package: with 5 packages and 7 bought steps, the next
    // one is at index 2.
    const EndlessTreasureEventPackage& next = chain.at(stored.boughtSteps.Get() % chain.size());
    return MayBePaid(data, stored.inPayment, next) ? Standing::Owed : Standing::Playing;
}

bool EndlessTreasureEventController::IsOnSale(int step) const {
    // After the end, only the next step can still be bought, and only if its package may already
    // have been paid for.
    return !data.IsOver() || (step == BoughtSteps() && MayBePaid(data, stored.inPayment, *PackageAt(step)));
}

Fact EndlessTreasureEventController::FactOf(std::string_view what) const {
    return Fact(fmt::format("EndlessTreasure:{}:{}", isConvertedUser ? "True" : "False", what));
}

void EndlessTreasureEventController::Show(MenuTurn turn) {
    const auto setUp = [this, turn](Popup_EndlessTreasure& popup) {
        popup.Setup(*this);
        // Sent only once the popup is really there, not when loading starts.
        SendOnce(stored.key + "_IS_POPUP_OPENED_FIRST_TIME_ANALYTICS_SENT", FactOf("PopupOpenFirstTime"));
        turn.End();
    };
    OpenPopupAsync<Popup_EndlessTreasure>("liveops/endlesstreasure/Popup_EndlessTreasure", {*this, setUp});
}

void EndlessTreasureEventController::Buy(const Package& package) {
    if (!CanPurchase(package) || !IsOnSale(BoughtSteps())) return;
    // The fact is built before the payment, while BoughtSteps still names the step being bought:
    // with 3 steps bought, it ends in 3. Both callbacks do without this controller, so they still
    // work if the event is gone when the payment ends.
    const auto show = [fact = FactOf(fmt::format("PackagePurchased:{}", BoughtSteps())), package] {
        AnalyticsManager::SendEvent(Fact(fact));
        Rewards::Show(package->Rewards(), {}, {.isPurchase = true});
        UpdateOpenPopup();
    };
    BrisquelShopCenter& shop = ServiceLocator::Find<BrisquelShopCenter>();
    Purchase::Buy(
        {.package = package, .progress = {NextStep()}, .page = "EndlessTreasure", .inPayment = stored.inPayment},
        {shop, show}, {shop, UpdateOpenPopup});
}

void EndlessTreasureEventController::Debug_BuyCurrentStep() {
    // Read before the rewards are given, since NextStep moves the progress on with them.
    const int step = BoughtSteps();
    AnalyticsManager::SendEvent(FactOf(fmt::format("PackagePurchased:{}", step)));
    Rewards::Give(PackageAt(step)->Rewards(), {NextStep()}, {}, {.isPurchase = true});
    UpdateOpenPopup();
}

}  // namespace EndlessTreasure
