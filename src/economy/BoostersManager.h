#pragma once

#include <array>
#include <vector>

#include "board/engine/LevelStartResourceConsumingSystem.h"
#include "foundation/base/Authored.h"
#include "foundation/base/InfinityItem.h"
#include "kit/Signal.h"

struct BoosterSettings {
    void Describe(Fields& field);

    std::vector<int> boosterPrices;
    std::vector<int> boosterUnlockLevels;
};

// The player has a stock of each booster, and each can be infinite for a while.
class BoostersManager : public PlayerBoosters {
  public:
    BoostersManager();

    int GetBoosterCount(Booster booster) const;
    void SetBoosterCount(Booster booster, int count);
    void AddBooster(Booster booster, int count);  // ignores a count that is not positive
    void ConsumeBooster(Booster booster);         // changes nothing while the booster is infinite
    int GetBoosterPrice(Booster booster) const { return settings.boosterPrices.at(int(booster)); }
    int GetBoosterUnlockLevel(Booster booster) const { return settings.boosterUnlockLevels.at(int(booster)); }

    bool IsInfiniteBoosterAvailable(Booster booster) const override;
    bool IsAnyInfiniteBoosterAvailable() const;
    void AddInfiniteBooster(Booster booster, int durationInSecond);
    int GetRemainingInfinityBoosterTime(Booster booster) const;  // in seconds, while it is infinite

    // What the player picked for the next level. The first move of the level spends it.
    bool IsSelected(Booster booster) const override { return isBoosterSelected.at(int(booster)); }
    void SetSelected(Booster booster, bool value) { isBoosterSelected.at(int(booster)) = value; }
    bool IsAnySelected() const;
    void ConsumeSelected(Booster booster) override;
    std::vector<Booster> TakeReserved() override;

    Signal<Booster, int, int> OnBoosterCountChange;  // which one, from, to
    Signal<Booster, int> OnInfiniteBoosterAdded;     // which one, seconds

  private:
    const BoosterSettings settings = Authored<BoosterSettings>();
    std::array<InfinityItem, 3> infinityBoosters;
    std::array<bool, 3> isBoosterSelected = {};
};
inline BoostersManager& Boosters() { return ServiceLocator::Find<BoostersManager>(); }
