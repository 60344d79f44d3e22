#pragma once

#include <span>
#include <vector>

#include "board/engine/GameplaySystem.h"
#include "board/engine/TilePlacerPresentationHandler.h"

struct DirectRainbowActivationRequestData;
struct InternalExplosionActivationData;
struct LevelWinningData;
struct StabilityData;

class WinSequencePresentationHandler : public virtual PresentationHandler {
  public:
    // Starts the celebration. Calls onReadyForActivation when the special pieces may start to go off.
    virtual void HandleActivation(Delegate<> onReadyForActivation) = 0;
    virtual void HandleSkipping() = 0;
    // Shows how the remaining moves turn into these tiles. Works like TilePlacerPresentationHandler::PlaceAll, but
    // calls onCompleted as soon as the last tile is in flight.
    virtual void PlaceExplosives(std::span<const TileToPlace> tilesToPlace, Delegate<TileToPlace> onPlaced,
                                 Delegate<> onCompleted) = 0;
    virtual void HandleFinishing() = 0;
};

// After a win, sets off every special piece that is left on the board, one after the other. Then turns each remaining
// move into a special piece, and sets those off, too.
class LevelWinSequenceSystem : public GameplaySystem {
  public:
    explicit LevelWinSequenceSystem(GameplayController& gameplayController);

    void OnActivated() override;
    void Update(float dt) override;

    // Ends the sequence. What would still have gone off is scored at once.
    void Skip();

  private:
    enum class State { Idle, Activating, Waiting, Placing, Finished };

    void WaitOnStableBoard(float seconds, State next);
    void UpdateActivating(float dt);
    void UpdateWaiting(float dt);
    void PlaceRemainingMoves();
    void OnPlacementFinished();
    void Finish();
    Tile& CreateAnExplosive();

    InternalExplosionActivationData& internalExplosionActivationData;
    DirectRainbowActivationRequestData& directRainbowActivationRequestData;
    LevelWinningData& levelWinningData;
    StabilityData& stabilityData;
    Ptr<WinSequencePresentationHandler> presentationHandler;
    State currentState = State::Idle;
    State stateAfterWaiting = State::Idle;
    float remainingTime = 0;    // in State::Waiting, in seconds
    float sinceActivation = 0;  // in seconds
    int remainingMoves = 0;
    bool isDepleted = false;  // the moves were placed, or there were none
    bool isSkipped = false;
    std::vector<TileToPlace> tilesToPlace;
};
