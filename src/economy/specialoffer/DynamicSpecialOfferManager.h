#pragma once

#include <memory>
#include <optional>
#include <vector>

#include "economy/specialoffer/DynamicSpecialOfferProfile.h"
#include "kit/Signal.h"

class DynamicSpecialOfferPackage;

// When offers come, from the server. Times are in seconds.
struct DynamicSpecialOfferConfig {
    void Describe(Fields& field);

    int defaultOfferIndex = 0;
    int lowCoinThreshold = 0;
    int offerShowTime = 0;
    int offerGapTime = 0;
    int firstOfferWaitTime = 0;  // after the first opening of the game
    int requiredTimePassFromLastPurchase = 0;
    int requiredTimePassFromLowCoin = 0;
};

// Decides when the player is offered a package for a while, and which one. A player who never paid gets the first-time
// offer when he is short of coins. Later offers depend on what he bought.
class DynamicSpecialOfferManager : public virtual Service {
  public:
    using Offer = std::shared_ptr<DynamicSpecialOfferPackage>;
    static constexpr int FirstTimeIndex = -1;

    DynamicSpecialOfferManager();

    // The running offer, or a new one if it is time for it; otherwise none.
    Offer CheckForSpecialOffer();
    // Whether the next offer depends on prices that the store has not told yet. Until then there is none.
    bool IsWaitingForPrices() const;
    // Begins this offer, whatever the player's situation.
    Offer ForceSpecialOffer(int offerIndex);
    // The seconds that are left, or none once the offer is over.
    std::optional<int> UpdateCurrentOfferTimer();

    const OpenPayments& InPayment() const { return profile.dynamicSpecialOfferInPayment; }
    std::vector<StoredValue> ValuesOnceBought() const;  // to be stored when the running offer is bought
    int PreviousOfferIndex() const { return profile.previousDynamicSpecialOfferIndex.Get(FirstTimeIndex); }
    int RepeatingOffersCount() const;

  private:
    void OnCoinChange(int newAmount);
    bool IsLastOfferInPayment() const;
    bool IsAnyOfferActive() const;
    bool IsTimeForAnOffer() const;
    bool HasLowCoins() const;
    bool HasHadLowCoinsLongEnough() const;

    Offer TrySetNewOffer();
    int NextRepeatingOffer() const;
    std::optional<int> NearestInPrice(int price) const;
    Offer Begin(int index, bool isLowCoinCause);
    Offer OfferAt(int index) const;

    const DynamicSpecialOfferConfig config;
    const DynamicSpecialOfferProfile profile;
    bool haveActiveOffer = false;
    Connection coinChanges;
};
