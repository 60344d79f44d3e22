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

// The player's boosters for levels, by index: 0 double bomb, 1 rainbow, 2 TNT rainbow. He has a stock of each, and each
// can be infinite for a while.
class BoostersManager : public PlayerBoosters {
  public:
    BoostersManager();

    int GetBoosterCount(int index) const;
    void SetBoosterCount(int index, int count);
    void AddBooster(int index, int count);  // ignores a count that is not positive
    void ConsumeBooster(int index);         // changes nothing while the booster is infinite
    int GetBoosterPrice(int index) const { return settings.boosterPrices.at(index); }
    int GetBoosterUnlockLevel(int index) const { return settings.boosterUnlockLevels.at(index); }

    bool IsInfiniteBoosterAvailable(int index) const override;
    bool IsAnyInfiniteBoosterAvailable() const;
    void AddInfiniteBooster(int index, int durationInSecond);
    int GetRemainingInfinityBoosterTime(int index) const;  // in seconds, while it is infinite

    // What the player picked for the next level. The first move of the level spends it.
    bool IsSelected(int index) const override { return isBoosterSelected.at(index); }
    void SetSelected(int index, bool value) { isBoosterSelected.at(index) = value; }
    bool IsAnySelected() const;
    void ConsumeSelected(int index) override;
    std::vector<int> TakeReserved() override;

    Signal<int, int, int> OnBoosterCountChange;  // index, from, to
    Signal<int, int> OnInfiniteBoosterAdded;     // index, seconds

  private:
    const BoosterSettings settings = Authored<BoosterSettings>();
    std::array<InfinityItem, 3> infinityBoosters;
    std::array<bool, 3> isBoosterSelected = {};
};
inline BoostersManager& Boosters() { return ServiceLocator::Find<BoostersManager>(); }
