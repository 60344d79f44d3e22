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

// Decides when the player is offered a package for a while, and which one. Those who never paid get the first-time
// offer when they are short of coins; later ones follow what was bought.
class DynamicSpecialOfferManager : public virtual Service {
  public:
    using Offer = std::shared_ptr<DynamicSpecialOfferPackage>;
    static constexpr int FirstTimeIndex = -1;

    DynamicSpecialOfferManager();

    // The offer that runs, or a new one if it is time; else none.
    Offer CheckForSpecialOffer();
    // Begins one of them, whatever the player's situation.
    Offer ForceSpecialOffer(int offerIndex);
    // Seconds; none once it is over.
    std::optional<int> UpdateCurrentOfferTimer();

    const PersistentString& InPayment() const { return profile.dynamicSpecialOfferInPayment; }
    std::vector<StoredValue> ValuesOnceBought() const;
    int PreviousOfferIndex() const { return profile.previousDynamicSpecialOfferIndex.Get(FirstTimeIndex); }
    int RepeatingOffersCount() const;

  private:
    void OnCoinChange(int newAmount);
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
