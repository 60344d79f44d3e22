#include "liveops/events/journeyoffer/JourneyOfferEventController.h"

#include <algorithm>
#include <fmt/format.h>

#include "economy/Counts.h"
#include "economy/GameProfiler.h"
#include "economy/RewardConversionUtility.h"
#include "economy/view/Purchase.h"
#include "liveops/events/common/SendOnce.h"
#include "liveops/events/journeyoffer/Popup_JourneyOffer.h"
#include "ui/popups/Popup_FetchableWrapper.h"
#include "ui/rewards/RewardGiving.h"

namespace JourneyOffer {

namespace {

const LiveEvent<JourneyOfferEventMetaData, JourneyOfferEventController> journeyOffer(
    "Zoror3.LiveOps.JourneyOffer.Data.JourneyOfferEventMetaData",
    "Zoror3.LiveOps.JourneyOffer.Game.JourneyOfferEventRoot", {.claimed = Claimed::AtOnce});

void ClosePopup() {
    if (const Ptr<Popup_JourneyOffer> popup = GameManager::Instance()->GetPopup<Popup_JourneyOffer>()) popup->Close();
}

}  // namespace

JourneyOfferEventController::JourneyOfferEventController(const JourneyOfferEventMetaData& data) : data(data) {
    if (offer.steps.empty())
        throw std::invalid_argument(
            fmt::format("field '{}' is empty", isConverted ? "journeyOfferRewardBundleConvertedSteps"
                                                           : "journeyOfferRewardBundleNotConvertedSteps"));
    SendOnce(stored.key + "_IS_FIRST_TIME_EVENT_ACTIVATION_ANALYTICS_SENT",
             FactOf(bool(isConverted), "EventActivation"));
}

Fact JourneyOfferEventController::FactOf(bool hasEverPaid, const std::string& what) {
    return Fact(std::string("JourneyOffer:IsConverted_") + (hasEverPaid ? "True:" : "False:") + what);
}

// The package goes on growing while the store still waits for its payment.
void JourneyOfferEventController::OnLevelEnded(const LevelEndedEvent& ended) {
    if (ended.result != LevelResult::Win) return;
    stored.wins.Set(stored.wins.Get() + 1);
    if (package->prizes.empty()) return;
    package.Get()->reachedSteps = ReachedSteps();
    package.Get()->prizes.front().count = CoinsOf(ReachedSteps());
}

Standing JourneyOfferEventController::StandingOf(const JourneyOfferEventMetaData& data) {
    const JourneyOfferProfiler stored(data);
    if (stored.isBought.Get()) return Standing::Done;
    const JourneyOfferEventPackage& package = data.DefinitionFor(PersistentBool(stored.isConvertedKey).Get()).package;
    return MayBePaid(data, stored.inPayment, package) ? Standing::Owed : Standing::Playing;
}

bool JourneyOfferEventController::CanBuy() const {
    return ReachedSteps() > 0 && !stored.isBought.Get() && StaysForSale(data, stored.inPayment, *package);
}

int JourneyOfferEventController::ReachedSteps() const {
    const auto isReached = [wins = stored.wins.Get()](const auto& step) { return step.winCount <= wins; };
    return static_cast<int>(std::ranges::count_if(offer.steps, isReached));
}

int JourneyOfferEventController::CoinsOf(int steps) const {
    int coins = 0;
    for (const JourneyOfferRewardBundleSteps& step : std::span(offer.steps).first(steps))
        coins = AddClamped(coins, step.rewardBundle.count);
    return coins;
}

bool JourneyOfferEventController::RefillsLives() const {
    const GameProfiler& player = Profile();
    return data.heartRefill && player.LifeCount() < player.GetMaxLifeCount();
}

void JourneyOfferEventController::Show(MenuTurn turn) {
    const auto setUp = [this, turn](Popup_JourneyOffer& popup) {
        popup.Setup(*this);
        stored.shownWins.Set(stored.wins.Get());
        AnalyticsManager::SendEvent(FactOf(bool(isConverted), "PopupOpenFirstTime"));  // each time, despite its name
        turn.End();
    };
    OpenPopupAsync<Popup_JourneyOffer>("liveops/journeyoffer/Popup_JourneyOffer", {*this, setUp});
}

std::vector<SelectableReward> JourneyOfferEventController::Prizes() const {
    std::vector<SelectableReward> prizes{{"CoinReward", CoinsOf(ReachedSteps())}};
    if (RefillsLives()) prizes.push_back({"LifeReward", Profile().GetMaxLifeCount()});
    return prizes;
}

void JourneyOfferEventController::Buy() {
    if (!CanBuy() || Purchase::IsInPayment(*package)) return;
    package.Get()->reachedSteps = ReachedSteps();
    package.Get()->prizes = Prizes();
    BrisquelShopCenter& shop = ServiceLocator::Find<BrisquelShopCenter>();
    const auto show = [sold = package.Get(), hadPaid = bool(isConverted), close = Delegate<>(shop, ClosePopup)] {
        AnalyticsManager::SendEvent(FactOf(hadPaid, "PackagePurchasedSteps:" + std::to_string(sold->reachedSteps)));
        Rewards::Show(RewardConversionUtility::GetRewards(sold->prizes), close, {.isPurchase = true});
    };
    Purchase::Buy({.package = package.Get(),
                   .values = {stored.isBought.To(true)},
                   .page = "JourneyOffer",
                   .inPayment = stored.inPayment},
                  {shop, show});
}

void JourneyOfferEventController::Debug_BuyJourneyOffer() {
    Rewards::Give(RewardConversionUtility::GetRewards(Prizes()), {stored.isBought.To(true)}, {*this, ClosePopup},
                  {.isPurchase = true});
}

}  // namespace JourneyOffer
