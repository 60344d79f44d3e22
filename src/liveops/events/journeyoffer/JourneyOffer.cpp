#include "liveops/events/journeyoffer/JourneyOffer.h"

#include "economy/view/Purchase.h"
#include "kit/ValueType.h"
#include "liveops/events/journeyoffer/Popup_JourneyOffer.h"
#include "ui/popups/Popup_FetchableWrapper.h"
#include "ui/rewards/RewardGiving.h"

namespace JourneyOffer {

namespace {

const LiveEvent<JourneyOfferEventMetaData, JourneyOfferEventController> journeyOffer(
    "Zoror3.LiveOps.JourneyOffer.Data.JourneyOfferEventMetaData",
    "Zoror3.LiveOps.JourneyOffer.Game.JourneyOfferEventRoot", {.claimed = Claimed::AtOnce});

}  // namespace

JourneyOfferEventController::JourneyOfferEventController(const JourneyOfferEventMetaData& data) : data(data) {
    if (offer.steps.empty()) throw std::invalid_argument("nothing is on sale");
}

Standing JourneyOfferEventController::StandingOf(const JourneyOfferEventMetaData& data) {
    return JourneyOfferProfiler(data).isBought.Get() ? Standing::Done : Standing::Playing;
}

int JourneyOfferEventController::ReachedCoins() const {
    int coins = 0;
    for (const JourneyOfferRewardBundleSteps& step : offer.steps)
        if (step.winCount <= stored.wins.Get()) coins += step.rewardBundle.count;
    return coins;
}

void JourneyOfferEventController::Show(MenuTurn turn) {
    const auto setUp = [this, turn](Popup_JourneyOffer& popup) {
        popup.Setup(*this);
        stored.shownWins.Set(stored.wins.Get());
        turn.End();
    };
    OpenPopupAsync<Popup_JourneyOffer>("liveops/journeyoffer/Popup_JourneyOffer", {*this, setUp});
}

void JourneyOfferEventController::Buy(Delegate<> onShown) {
    if (!CanBuy()) return;
    const SelectableReward coins{"CoinReward", ReachedCoins()};
    Purchase::Buy({offer.package, {coins}, {stored.isBought.To(true)}},
                  {*this, [coins, onShown] { Rewards::Show(*coins.GetReward(), onShown, {.isPurchase = true}); }});
}

JourneyOfferRewardDefinition JourneyOfferEventMetaData::DefinitionFor(bool isConvertedPlayer) const {
    if (isConvertedPlayer) return {journeyOfferConvertedSku, journeyOfferRewardBundleConvertedSteps};
    return {journeyOfferNotConvertedSku, journeyOfferRewardBundleNotConvertedSteps};
}

void JourneyOfferEventMetaData::Describe(Fields& field) {
    BrisquelEventMetaData::Describe(field);
    field("journeyOfferConvertedSku", journeyOfferConvertedSku);
    field("journeyOfferNotConvertedSku", journeyOfferNotConvertedSku);
    field("journeyOfferRewardBundleConvertedSteps", journeyOfferRewardBundleConvertedSteps);
    field("journeyOfferRewardBundleNotConvertedSteps", journeyOfferRewardBundleNotConvertedSteps);
    field("shownCountPerDay", shownCountPerDay);
}

void JourneyOfferRewardBundleSteps::Describe(Fields& field) {
    field("rewardBundle", rewardBundle);
    field("winCount", winCount);
}

}  // namespace JourneyOffer
