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
    // Starts the celebration, and answers when the board may start to explode.
    virtual void HandleActivation(Delegate<> onReadyForActivation) = 0;
    virtual void HandleSkipping() = 0;
    // Turns the moves that are left into the tiles, as TilePlacerPresentationHandler::PlaceAll does, but answers as
    // soon as the last one flies.
    virtual void PlaceExplosives(std::span<const TileToPlace> tilesToPlace, Delegate<TileToPlace> onPlaced,
                                 Delegate<> onCompleted) = 0;
    virtual void HandleFinishing() = 0;
};

// After a win, sets off every special piece that is left on the board, one after the other; then makes one of each move
// that is left, and sets those off, too.
class LevelWinSequenceSystem : public GameplaySystem {
  public:
    explicit LevelWinSequenceSystem(GameplayController& gameplayController);

    void OnActivated() override;
    void Update(float dt) override;

    // What would still go off is counted at once.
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
    float remainingTime = 0;    // of the waiting
    float sinceActivation = 0;  // in seconds
    int remainingMoves = 0;
    bool isDepleted = false;  // the moves were placed, or there were none
    bool isSkipped = false;
    std::vector<TileToPlace> tilesToPlace;
};
