#pragma once

#include <cstdint>
#include <optional>
#include <vector>

#include "board/engine/GameplaySystem.h"
#include "board/engine/Hint.h"
#include "board/engine/PresentationHandler.h"
#include "board/model/GameBoard.h"

class BoardBlockageController;
class MatchingBoard;
struct PossibleMovesData;
struct StabilityData;

class HintingPresentationHandler : public virtual PresentationHandler {
  public:
    // Replaces any hint that is shown or waits to be shown.
    virtual void Apply(const Hint& hint) = 0;
    virtual void Stop() = 0;
};

// Shows the player a possible move whenever the board has come to rest. If there is one, the player is not stuck.
class HintingSystem : public GameplaySystem {
  public:
    explicit HintingSystem(GameplayController& gameplayController);

    // Shows this hint in place of the system's own ones, until the function is called without a hint. While it is
    // shown, it counts as a possible move.
    void SetManualHint(std::optional<Hint> hint);
    // Whether the player may make this move. While a manual hint shows one, no other is possible, as the tutorial then
    // speaks of what it has done.
    bool MayMove(IntVector2 origin, Direction direction) const;

    void Update(float dt) override;
    void Reset() override;
    void OnDeactivated() override { StopHint(); }  // the level has stopped

  private:
    enum class State { HintReady = 0, HintNotReady = 1 };

    void SetState(State newState);
    void StopHint();
    std::optional<Hint> DetermineAHint();
    std::optional<Hint> FindRainbowHint(CellStack& rainbow) const;
    std::optional<Hint> FindMatchHint(const CellStack& cellStack);
    Hint CreateMatchHint(CellStack& origin, CellStack& destination);
    void AppendMatched(const CellStack& origin, IntVector2 destination, Direction oneWay);
    bool AreSwappable(CellStack& cellStack, Direction direction) const;

    const GameBoard& gameBoard;
    const CellStackBoard& cellStackBoard;
    MatchingBoard& matchingBoard;
    BoardBlockageController& boardBlockageController;
    StabilityData& stabilityData;
    PossibleMovesData& possibleMovesData;
    Ptr<HintingPresentationHandler> hintingPresentationHandler;
    State state = State::HintNotReady;
    std::uint32_t hintedColorRevision = 0;  // that of the matching board when the hint was found
    std::optional<Hint> manualHint;
    std::vector<Ptr<CellStack>> matchHintCellStacksCache;
};
