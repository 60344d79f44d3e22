/*
 * Works out which of today's cards are left, what the next one costs, and hands a card over.
 * Taking a card locks the next one, UnlockCard pays to lift that lock, and CanTake checks it. The
 * stored marks belong to the day in currentDay and are ignored on any other day, until the first
 * card taken calls BeginDay.
 */
#include "liveops/events/chickenclicker/ChickenClickerDailyComboHandler.h"

#include <algorithm>

namespace ChickenClicker {

std::vector<Ptr<const ChickenClickerFarm>> ChickenClickerDailyComboHandler::GetCards() const {
    std::vector<Ptr<const ChickenClickerFarm>> cards;
    // A key without a farm in the data is skipped.
    for (const std::string& key : mine.OfToday(data.dailyComboDefinition.dailyComboDayRewardFarms).farms)
        if (const Ptr<const ChickenClickerFarm> farm = data.FindFarm(key)) cards.push_back(farm);
    return cards;
}

std::vector<Ptr<const ChickenClickerFarm>> ChickenClickerDailyComboHandler::GetRemainingCards() const {
    std::vector<Ptr<const ChickenClickerFarm>> cards = GetCards();
    if (IsOfToday()) std::erase_if(cards, [this](const auto& farm) { return stored.IsClaimed(farm->key).Get(); });
    return cards;
}

bool ChickenClickerDailyComboHandler::IsClaimed() const {
    const bool isNoted = storedCombo.dailyComboClaimed.Get() && storedCombo.dailyComboDay.Get() == main.Clock().Day();
    // With no cards for today nothing remains, so the day counts as claimed.
    return isNoted || GetRemainingCards().empty();
}

int ChickenClickerDailyComboHandler::GetWheatsNeeded() const {
    const std::vector<int>& prices = data.dailyComboDefinition.dailyComboDayRewardsPrice;
    const int taken = IsOfToday() ? stored.claimedCardsCount.Get() : 0;
    // With prices 0, 100 and 200, the second card costs 100, and any card after the third still
    // costs 200. The list needs at least one price.
    return prices.at(std::min(static_cast<std::size_t>(taken), prices.size() - 1));
}

// A price of 0 locks nothing.
bool ChickenClickerDailyComboHandler::ShouldClaimCardByWheats() const {
    return IsOfToday() && stored.shouldClaimCardByWheats.Get() && GetWheatsNeeded() > 0;
}

bool ChickenClickerDailyComboHandler::UnlockCard() {
    // With nothing to pay this succeeds at once. Otherwise the lock is lifted by the function
    // given to ReduceWheat.
    return !ShouldClaimCardByWheats() ||
           main.ReduceWheat(GetWheatsNeeded(), [this] { stored.shouldClaimCardByWheats.Set(false); });
}

bool ChickenClickerDailyComboHandler::CanTake(const ChickenClickerFarm& card) const {
    // Compares addresses, so the card must be the one held by the data, not a copy.
    const auto isThis = [&card](const auto& farm) { return farm.Get() == &card; };
    return CanClaimDailyCombo() && !ShouldClaimCardByWheats() && std::ranges::any_of(GetRemainingCards(), isThis);
}

bool ChickenClickerDailyComboHandler::TakeCard(const ChickenClickerFarm& card) {
    if (!CanTake(card)) return false;
    main.Change([this, &card] {
        // Must come before the marks below, as it would wipe them.
        if (!IsOfToday()) BeginDay();
        mine.AddFarm(card);
        stored.IsClaimed(card.key).Set(true);
        stored.claimedCardsCount.Set(stored.claimedCardsCount.Get() + 1);
        stored.shouldClaimCardByWheats.Set(true);
        news.AddNotification({card.key});
        storedCombo.dailyComboDay.Set(main.Clock().Day());
        // Counts the cards after this one was marked, so the last card closes the day.
        storedCombo.dailyComboClaimed.Set(GetRemainingCards().empty());
    });
    return true;
}

void ChickenClickerDailyComboHandler::BeginDay() const {
    stored.currentDay.Set(main.Clock().Day());
    stored.claimedCardsCount.Set(0);
    for (const ChickenClickerDailyComboDayRewards& day : data.dailyComboDefinition.dailyComboDayRewardFarms)
        for (const std::string& key : day.farms) stored.IsClaimed(key).Set(false);
}

}  // namespace ChickenClicker
