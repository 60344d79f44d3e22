#pragma once

#include <span>

#include "board/engine/Booster.h"
#include "foundation/base/EventManager.h"
#include "kit/Ptr.h"
#include "kit/Ref.h"

class Cell;
class CellStack;
class ExplosiveTile;
class GameplayController;
class Tile;
class TileStack;

// --- The level's course

struct LevelStartedEvent : GameEvent {
    explicit LevelStartedEvent(Ref<Living> currentGameplayState, Ptr<GameplayController> controller = nullptr)
        : currentGameplayState(currentGameplayState), controller(controller) {}

    Ref<Living> currentGameplayState;  // the screen that runs the level, if there is one
    Ptr<GameplayController> controller;
};

// The player made the first move, and the boosters chosen for the level were used up.
struct LevelStartResourceConsumingEvent : GameEvent {};

// Which boosters the player took into the level.
struct ConsumedBoostersState {
    bool hasConsumedDoubleBombBooster = false;
    bool hasConsumedRainbowBooster = false;
    bool hasConsumedTntRainbowBooster = false;

    void SetConsumableBoostersStateToChosen(Booster booster) {
        hasConsumedDoubleBombBooster |= booster == Booster::DoubleBomb;
        hasConsumedRainbowBooster |= booster == Booster::Rainbow;
        hasConsumedTntRainbowBooster |= booster == Booster::TntRainbow;
    }
    void ResetConsumableBoostersStateToNotChosen() { *this = {}; }
};

struct LevelStartedWithBoosters : GameEvent {
    explicit LevelStartedWithBoosters(const ConsumedBoostersState& state)
        : HasDoubleBomb(state.hasConsumedDoubleBombBooster),
          HasRainbow(state.hasConsumedRainbowBooster),
          HasTntRainbow(state.hasConsumedTntRainbowBooster) {}

    const bool HasDoubleBomb;
    const bool HasRainbow;
    const bool HasTntRainbow;
};

enum class LevelResult { Win = 0, Lose = 1 };

struct LevelEndedEvent : GameEvent {
    explicit LevelEndedEvent(LevelResult result) : result(result) {}

    LevelResult result;
};

// Sent after a win, when the win sequence is over.
struct LevelScoredEvent : GameEvent {
    explicit LevelScoredEvent(int score) : score(score) {}

    int score;
};

// The player gave up a lost level, left a running one, or started one again.
struct LevelGaveUpEvent : GameEvent {};
struct LevelAbortedEvent : GameEvent {};
struct LevelRetriedEvent : GameEvent {};
// The player is on the map, and its menu is about to be built.
struct MainMenuOpenEvent : GameEvent {
    explicit MainMenuOpenEvent(Ref<Living> mainMenu = {}) : mainMenu(mainMenu) {}

    Ref<Living> mainMenu;  // the MainMenu that opens
};

// --- Moves

struct SwapSuccessfulEvent : GameEvent {};
struct SwapFailedEvent : GameEvent {};  // the swap is taken back
// The board is shuffled because no move was left.
struct ShufflingBoardEvent : GameEvent {};

// --- Special pieces and power-ups

struct ExplosiveActivatedEvent : GameEvent {
    explicit ExplosiveActivatedEvent(ExplosiveTile& explosiveTile) : explosiveTile(explosiveTile) {}

    ExplosiveTile& explosiveTile;
};
// None of the matched tiles was destroyed, so there is no room for an explosive.
struct ExplosiveNotCreatedFromMatchEvent : GameEvent {};

struct RainbowGeneratedEvent : GameEvent {};  // it is on its way to its square
// A rainbow, single or double, goes off on a tile.
struct SingleRainbowActivatedEvent : GameEvent {
    explicit SingleRainbowActivatedEvent(std::span<const Ptr<TileStack>> targets) : targets(targets) {}

    std::span<const Ptr<TileStack>> targets;
};
// Two rainbows were swapped.
struct DoubleRainbowActivatedEvent : GameEvent {};

// A power-up was used, and the player has to pay for it.
struct PowerUpActivatedEvent : GameEvent {};
struct HammerPowerUpActivatedEvent : PowerUpActivatedEvent {};
struct BroomPowerUpActivatedEvent : PowerUpActivatedEvent {};
struct HandPowerUpActivatedEvent : PowerUpActivatedEvent {};

// --- What is put on the board during play

struct TileStackGeneratedEvent : GameEvent {
    explicit TileStackGeneratedEvent(TileStack& tileStack) : tileStack(tileStack) {}

    TileStack& tileStack;
};

struct TileGeneratedEvent : GameEvent {
    TileGeneratedEvent(TileStack& tileStack, Tile& tile) : tileStack(tileStack), tile(tile) {}

    TileStack& tileStack;
    Tile& tile;
};

struct CellGeneratedEvent : GameEvent {
    CellGeneratedEvent(CellStack& cellStack, Cell& cell) : cellStack(cellStack), cell(cell) {}

    CellStack& cellStack;
    Cell& cell;
};

// The cell was moved to the top of its square's floor.
struct CellReorderedEvent : GameEvent {
    CellReorderedEvent(CellStack& cellStack, Cell& cell) : cellStack(cellStack), cell(cell) {}

    CellStack& cellStack;
    Cell& cell;
};
