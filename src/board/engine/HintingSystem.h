#pragma once

#include <optional>
#include <vector>

#include "board/engine/GameplaySystem.h"
#include "board/engine/Hint.h"
#include "board/engine/PresentationHandler.h"

class BoardBlockageController;
class MatchingBoard;
struct PossibleMovesData;
struct StabilityData;

class HintingPresentationHandler : public PresentationHandler {
  public:
    // Takes the place of any hint that is shown or waits to be shown.
    virtual void Apply(const Hint& hint) = 0;
    virtual void Stop() = 0;
};

// Shows the player a move whenever the board has come to rest. That it finds one also tells that the player is not
// stuck.
class HintingSystem : public GameplaySystem {
  public:
    explicit HintingSystem(GameplayController& gameplayController);

    // Shown in place of a hint of the system's own until it is taken back with nothing. It counts as a possible move.
    void SetManualHint(std::optional<Hint> hint);

    void Update(float dt) override;
    void Reset() override;

  private:
    enum class State { HintReady = 0, HintNotReady = 1 };
    struct Move {
        IntVector2 origin;
        IntVector2 destination;
    };

    void SetState(State newState);
    std::optional<Hint> DetermineAHint();
    std::optional<Hint> FindRainbowHint(CellStack& cellStack) const;
    std::optional<Hint> FindMatchHint(CellStack& cellStack);
    Hint CreateMatchHint(CellStack& origin, CellStack& destination);
    void AppendMatched(IntVector2 origin, IntVector2 destination, Direction direction);
    bool AreSwappable(const CellStack& origin, const CellStack& destination) const;

    GameBoard& gameBoard;
    MatchingBoard& matchingBoard;
    BoardBlockageController& boardBlockageController;
    StabilityData& stabilityData;
    PossibleMovesData& possibleMovesData;
    Ptr<HintingPresentationHandler> hintingPresentationHandler;
    State state = State::HintNotReady;
    std::optional<Hint> manualHint;
    std::vector<Ptr<CellStack>> matchHintCellStacksCache;
};
