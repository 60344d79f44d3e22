/*
 * Decides when the player gets a special offer and which one. CheckForSpecialOffer returns the
 * running offer or tries to begin another, and UpdateCurrentOfferTimer counts it down and ends it.
 * Between sessions the state lives in stored values: the start time, the index, the cause, whether
 * the last offer was bought and which payment is open. An index below 0 stands for the first-time
 * offer, others for a place in the list of repeating offers. Changes in the coin count keep the
 * low-coin mark and its time current, which the choice then reads.
 */
#include "economy/specialoffer/DynamicSpecialOfferManager.h"

#include <algorithm>
#include <cstdlib>
#include <fmt/format.h>

#include "economy/GameProfiler.h"
#include "economy/shop/BasicShopCenter.h"
#include "economy/shop/ShopCenteralConfig.h"
#include "foundation/base/KeyValueStore.h"
#include "kit/ValueType.h"
#include "server/ServerConfigManager.h"

struct DynamicSpecialOfferLogTag : LogTag {};
const Named<DynamicSpecialOfferLogTag, LogTag> named("Zoror3.Game.DynamicSpecialOfferLogTag");

namespace {

std::vector<DynamicSpecialOfferManager::Offer> OffersIn(std::string_view category) {
    return ServiceLocator::Find<BasicShopCenter>().PackagesIn<DynamicSpecialOfferPackage>(category);
}

bool IsPriced(const DynamicSpecialOfferManager::Offer& offer) { return MoneyUtilities::IsValid(offer->price); }

DynamicSpecialOfferConfig ReadConfig() {
    constexpr std::string_view Key = "dynamicSpecialOfferConfig";
    const auto cohort = ServerConfig::CohortBlock<DynamicSpecialOfferConfig>(Key);
    // The cohort's settings replace the general ones as a whole, not field by field. A cohort
    // whose offerShowTime is 0 is ignored.
    if (cohort && cohort->offerShowTime > 0) return *cohort;
    return ServerConfig::Block<DynamicSpecialOfferConfig>(Key);
}

}  // namespace

DynamicSpecialOfferManager::DynamicSpecialOfferManager() : config(ReadConfig()) {
    coinChanges = Profile().OnCoinCountChange.Connect(*this, [this](int, int to) { OnCoinChange(to); });
    // The present count is checked at once, without waiting for a change, as it may already be
    // low.
    OnCoinChange(Profile().CoinCount());
    if (profile.isFirstOpenSet.Get()) return;
    profile.timeOfFirstOpen.SetToNow();  // stored before the mark: without this time no offer would ever be due
    profile.isFirstOpenSet.Set(true);
}

// Coins count as low from the moment when they fall to the threshold until they are well above it again.
void DynamicSpecialOfferManager::OnCoinChange(int newAmount) {
    // With a threshold of 1000, the mark is set at 1000 or less and cleared only above 3500. In
    // between it stays as it was, so small gains and losses do not restart the low-coin time.
    constexpr int Recovery = 2500;
    const bool wasLow = profile.isLowCoinFlagSet.Get();
    if (newAmount <= config.lowCoinThreshold && !wasLow) {
        profile.timeOfLastLowCoin.SetToNow();
        profile.isLowCoinFlagSet.Set(true);
    } else if (newAmount > config.lowCoinThreshold + Recovery && wasLow) {
        profile.isLowCoinFlagSet.Set(false);
    }
}

// --- Whether there is an offer

// If the game ended while the player was paying, the store hands the package over when he buys it again. So the offer
// stays until the next one is due, and then comes once more, unless the server has replaced its package. As he may not
// have paid, others follow after that.
bool DynamicSpecialOfferManager::IsLastOfferInPayment() const {
    // The stored list is looked at first, so that without an open payment no offer is looked up
    // and no warning about a missing one is logged.
    const Offer last = InPayment().Get().empty() ? nullptr : OfferAt(PreviousOfferIndex());
    return last && InPayment().Has(*last);
}

// With a show time of 3600 seconds and a gap of 600, an offer runs until 3600, or until 4200 while
// its payment is open. At 4200 IsTimeForAnOffer lets the next one begin, so the two never overlap.
// An open payment keeps the offer active even if the stored mark is off.
bool DynamicSpecialOfferManager::IsAnyOfferActive() const {
    const bool isInPayment = IsLastOfferInPayment();
    const int extraTime = isInPayment ? config.offerGapTime : 0;
    return (profile.haveDynamicSpecialOffer.Get() || isInPayment) &&
           profile.startTimeOfDynamicSpecialOffer.SecondsSince() < std::int64_t{config.offerShowTime} + extraTime;
}

bool DynamicSpecialOfferManager::IsTimeForAnOffer() const {
    const std::int64_t sinceLast = profile.startTimeOfDynamicSpecialOffer.SecondsSince();  // 0: there was none
    // The sum is made in 64 bits, so that large settings cannot overflow an int.
    return profile.timeOfFirstOpen.SecondsSince() >= config.firstOfferWaitTime &&
           (sinceLast == 0 || sinceLast >= std::int64_t{config.offerShowTime} + config.offerGapTime);
}

bool DynamicSpecialOfferManager::HasLowCoins() const { return Profile().CoinCount() <= config.lowCoinThreshold; }

// The stored time alone is not enough: it still stands when the coins have risen a little above
// the threshold, though the player is no longer short of them.
bool DynamicSpecialOfferManager::HasHadLowCoinsLongEnough() const {
    return HasLowCoins() && profile.timeOfLastLowCoin.SecondsSince() >= config.requiredTimePassFromLowCoin;
}

// This may begin an offer and so change the stored state. Both marks follow the result, so a
// running offer whose package has left the list ends here.
DynamicSpecialOfferManager::Offer DynamicSpecialOfferManager::CheckForSpecialOffer() {
    const Offer offer = IsAnyOfferActive() ? OfferAt(PreviousOfferIndex()) : TrySetNewOffer();
    haveActiveOffer = offer != nullptr;
    profile.haveDynamicSpecialOffer.Set(haveActiveOffer);
    return offer;
}

// Gives the seconds left, or nothing once no offer runs. CheckForSpecialOffer or ForceSpecialOffer
// has to find an offer first, as they are what turns haveActiveOffer on.
std::optional<int> DynamicSpecialOfferManager::UpdateCurrentOfferTimer() {
    if (!haveActiveOffer) return {};
    std::int64_t remainingTime = config.offerShowTime - profile.startTimeOfDynamicSpecialOffer.SecondsSince();
    // With 3600 to show, a gap of 600 and 3700 seconds gone, -100 becomes 500 while a payment is
    // open. Without one, IsAnyOfferActive is false and the offer ends below.
    if (remainingTime < 0 && IsAnyOfferActive()) remainingTime += config.offerGapTime;  // it stays for a payment
    if (remainingTime >= 0) return static_cast<int>(remainingTime);
    haveActiveOffer = false;
    profile.haveDynamicSpecialOffer.Set(false);
    return {};
}

// --- Which one

DynamicSpecialOfferManager::Offer DynamicSpecialOfferManager::TrySetNewOffer() {
    if (config.offerShowTime <= 0 || !IsTimeForAnOffer()) return nullptr;
    // An open payment goes before all tests of coins and purchases. The offer begins again with
    // its old cause, so the choice after it is made as if it had come once.
    if (IsLastOfferInPayment())
        return Begin(PreviousOfferIndex(), profile.wasLowCoinCauseOfPreviousDynamicSpecialOffer.Get());
    // A player who has never bought anything and is short of coins need not have been so for long.
    if (Profile().PurchaseCount() < 1 && HasLowCoins()) return Begin(FirstTimeIndex, true);
    // A recent purchase holds offers back, unless coins have been low for long enough.
    if (Profile().TimeFromLastPurchase() < config.requiredTimePassFromLastPurchase && !HasHadLowCoinsLongEnough())
        return nullptr;
    // Returning null while prices are awaited stores no new offer, so a later check can try again.
    return IsWaitingForPrices() ? nullptr : Begin(NextRepeatingOffer(), HasHadLowCoinsLongEnough());
}

// Prices matter only when the choice goes by nearness to the biggest purchase: not after a
// repeating offer, nor if there is no such purchase (-1). An empty list is not waited for either.
// One known price is enough to go on.
bool DynamicSpecialOfferManager::IsWaitingForPrices() const {
    if (PreviousOfferIndex() >= 0 || Profile().BiggestPurchasePrice() == -1) return false;
    const std::vector<Offer> offers = OffersIn(ShopCategories::RepeatingOffers);
    return !offers.empty() && std::ranges::none_of(offers, &IsPriced);
}

// The next dearer offer if the last one was bought. The next cheaper one if it was not, and was only made because the
// player was short of coins.
int DynamicSpecialOfferManager::NextRepeatingOffer() const {
    const int previous = PreviousOfferIndex();
    // The last offer was not a repeating one, so there is no place in the list to move on from.
    if (previous < 0) {
        const int biggestPrice = Profile().BiggestPurchasePrice();
        const std::optional<int> nearest = biggestPrice == -1 ? std::nullopt : NearestInPrice(biggestPrice);
        return nearest.value_or(config.defaultOfferIndex);
    }
    int next = previous;
    if (profile.haveBoughtLastDynamicSpecialOffer.Get())
        ++next;
    else if (profile.wasLowCoinCauseOfPreviousDynamicSpecialOffer.Get())
        --next;
    // With five offers, buying number 4 gives 5, which is held at 4; leaving number 0 after low
    // coins gives -1, held at 0. The inner max serves an empty list, as clamp needs an upper bound
    // that is not below the lower one.
    return std::clamp(next, 0, std::max(RepeatingOffersCount() - 1, 0));
}

std::optional<int> DynamicSpecialOfferManager::NearestInPrice(int price) const {
    constexpr std::int64_t LargestDistance = 999999;  // offers whose prices differ by more are left out
    std::optional<int> nearest;
    std::int64_t smallestDistance = LargestDistance;
    for (int index = 0; const Offer& offer : OffersIn(ShopCategories::RepeatingOffers)) {
        const std::int64_t distance = std::abs(static_cast<std::int64_t>(offer->price.Amount().ToDouble()) - price);
        // On a tie the earlier offer stays: for 100, with offers at 80 and 120, the one listed
        // first wins. The second condition lets a distance of exactly 999999 count while nothing
        // has been found.
        if (IsPriced(offer) && (distance < smallestDistance || (distance == smallestDistance && !nearest))) {
            smallestDistance = distance;
            nearest = index;
        }
        // Offers without a price are counted too, so that the index fits the whole list.
        ++index;
    }
    return nearest;
}

// If there is no such offer, nothing is stored and the state of the last one remains. Otherwise
// the values are written together, as index, cause and start time describe one offer. The open
// payment is cleared as well, so it brings its offer back only once.
DynamicSpecialOfferManager::Offer DynamicSpecialOfferManager::Begin(int index, bool isLowCoinCause) {
    const Offer offer = OfferAt(index);
    if (!offer) return nullptr;
    KeyValues().Together([&] {
        profile.previousDynamicSpecialOfferIndex.Set(index);
        profile.haveBoughtLastDynamicSpecialOffer.Set(false);
        InPayment().Set("");
        profile.wasLowCoinCauseOfPreviousDynamicSpecialOffer.Set(isLowCoinCause);
        profile.startTimeOfDynamicSpecialOffer.SetToNow();
    });
    return offer;
}

// Skips the tests of time, coins and open payments, and keeps the cause of the offer before it.
DynamicSpecialOfferManager::Offer DynamicSpecialOfferManager::ForceSpecialOffer(int offerIndex) {
    const Offer offer = Begin(offerIndex, profile.wasLowCoinCauseOfPreviousDynamicSpecialOffer.Get());
    haveActiveOffer = offer != nullptr;
    profile.haveDynamicSpecialOffer.Set(haveActiveOffer);
    return offer;
}

// The server's list may have become shorter since the index was stored.
DynamicSpecialOfferManager::Offer DynamicSpecialOfferManager::OfferAt(int index) const {
    const bool isFirst = index < 0;
    const std::vector<Offer> offers = OffersIn(isFirst ? ShopCategories::FirstOffer : ShopCategories::RepeatingOffers);
    // A negative index must not reach the unsigned conversion, where it would become a huge
    // number; the first offer is entry 0 of its own category.
    const std::size_t indexInList = isFirst ? 0 : index;
    if (indexInList < offers.size()) return offers[indexInList];
    DebugPro::LogWarning<DynamicSpecialOfferLogTag>(fmt::format("There is no offer {}", index));
    return nullptr;
}

int DynamicSpecialOfferManager::RepeatingOffersCount() const {
    return static_cast<int>(OffersIn(ShopCategories::RepeatingOffers).size());
}

// Nothing is written here; the caller gets the values to store. The second one makes
// NextRepeatingOffer go one place up next time.
std::vector<StoredValue> DynamicSpecialOfferManager::ValuesOnceBought() const {
    return {profile.haveDynamicSpecialOffer.To(false), profile.haveBoughtLastDynamicSpecialOffer.To(true)};
}

void DynamicSpecialOfferConfig::Describe(Fields& field) {
    field("defaultOfferIndex", defaultOfferIndex);
    field("lowCoinThreshold", lowCoinThreshold);
    field("offerShowTime", offerShowTime);
    field("offerGapTime", offerGapTime);
    field("firstOfferWaitTime", firstOfferWaitTime);
    field("requiredTimePassFromLastPurchase", requiredTimePassFromLastPurchase);
    field("requiredTimePassFromLowCoin", requiredTimePassFromLowCoin);
}
