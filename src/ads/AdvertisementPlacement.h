#pragma once

#include "kit/Delegate.h"
#include "kit/Ref.h"

class GameplayController;

// What a placement has to know about the moment in which its advert is watched.
struct Argument {
    virtual ~Argument() = default;
};
struct EmptyArgument : Argument {};
struct GameplayControllerArgument : Argument {
    explicit GameplayControllerArgument(Ref<GameplayController> gameplayController)
        : gameplayController(std::move(gameplayController)) {}

    Ref<GameplayController> gameplayController;  // the player may have left the level by the time the advert ends
};
struct WonLevelArgument : GameplayControllerArgument {
    WonLevelArgument(Ref<GameplayController> gameplayController, int coins)
        : GameplayControllerArgument(std::move(gameplayController)), coins(coins) {}

    int coins;  // that the level has brought
};

// A place in the game that may offer an advert, and what the player gets for watching it.
class AdvertisementPlacement : public virtual Living {
  public:
    virtual bool IsAvailable() const = 0;
};

class LifePopupAdPlacement : public AdvertisementPlacement {
  public:
    using Argument = EmptyArgument;
};
class TicketsPopupAdPlacement : public AdvertisementPlacement {
  public:
    using Argument = EmptyArgument;
};
// Some more moves for a lost level.
class ContinuingWithExtraMovesAdPlacement : public AdvertisementPlacement {
  public:
    using Argument = GameplayControllerArgument;
    virtual int ExtraMovesForContinuing() const = 0;
};
class DoublingLevelCoinRewardAdPlacement : public AdvertisementPlacement {
  public:
    using Argument = WonLevelArgument;
};

struct LuckySpinnerAdvertisementPlacementArgument : Argument {
    explicit LuckySpinnerAdvertisementPlacementArgument(Delegate<> useSpinner) : useSpinner(std::move(useSpinner)) {}

    Delegate<> useSpinner;
};
// One more turn of the wheel.
class LuckySpinnerAdvertisementPlacement : public AdvertisementPlacement {
  public:
    using Argument = LuckySpinnerAdvertisementPlacementArgument;
};
// Shown beside the wheel that turns for coins. It gives the player nothing.
class LuckySpinnerNativeAdvertisementPlacement : public AdvertisementPlacement {
  public:
    using Argument = EmptyArgument;
};
// Between a level and the map.
class MapEnteringInterstitialAdPlacement : public AdvertisementPlacement {
  public:
    using Argument = EmptyArgument;
};
