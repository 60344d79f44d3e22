#pragma once

#include "economy/shop/PaymentKeeper.h"
#include "kit/Delegate.h"
#include "server/cloud/save/ICloudDataHandler.h"

// What a purchase has changed in the values of a save. Both have only the values that differ.
struct PaidChange {
    std::int64_t More(std::string_view key) const;  // of something that adds up, such as coins

    JsonCloudDataStorage before, after;
};

// What the player has paid for on this device and has not surely saved yet. A saved game that he restores may lack it,
// and then gets it, too. Each purchase has an id, and every game and every save names those that it contains.
class PaidGoods : public PaymentKeeper {
  public:
    static constexpr std::string_view Contained = "PurchasesInGame";  // the key of these ids, in a save as in the game

    explicit PaidGoods(const CloudDataHandlers& handlers) : handlers(handlers) {}

    void Keep(const std::function<void()>& give) override;
    std::string AddTo(const std::string& save) const;  // returns the save with all that it lacks
    // Ask for this when a save is made, and call it once that has surely arrived.
    Delegate<> ForgetOnceSaved();

  private:
    const CloudDataHandlers& handlers;
};
