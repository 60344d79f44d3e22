#pragma once

#include "board/engine/LevelFinalScoringSystem.h"
#include "board/engine/LevelWinSequenceSystem.h"
#include "board/view/ports/CurvedMovementInfo.h"
#include "board/view/screen/PresentationController.h"

class Popup_WinCeleberation;

// Celebrates a win: the goals make room for the coins, and what is left of the moves flies onto the board.
class WinSequencePresentationHandlerImp : public PresentationController, public WinSequencePresentationHandler {
  public:
    void Setup(GameplayState& gameState) override { gameplayState = gameState; }

    void HandleActivation(Delegate<> onReadyForActivation) override;
    void HandleSkipping() override;
    void PlaceExplosives(std::span<const TileToPlace> tilesToPlace, Delegate<TileToPlace> onPlaced,
                         Delegate<> onCompleted) override;
    void HandleFinishing() override;

    void Describe(Fields& field) override;

  private:
    void ShowGainedCoins(Delegate<> onShown);
    Routine Place(std::vector<TileToPlace> tiles, Delegate<TileToPlace> onPlaced, Delegate<> onCompleted);
    void Land(const TileToPlace& tile, const Delegate<TileToPlace>& onPlaced);

    Ref<GameplayState> gameplayState;
    Ref<Node> placementFlowMolde;
    Ref<Node> placementEffect;
    Ref<Node> targetTransform;  // holds what flies
    CurvedMovementInfo flowMovement;
    float initalDelay = 0;  // seconds
    float intervalDelay = 0;
    Ref<Popup_WinCeleberation> winCeleberationPopup;
    int flying = 0;
    bool isSkipped = false;
};

// Special pieces that go off after a win pay coins, which fly to their counter.
class FinalScorePresentationHandlerImp : public PresentationController, public FinalScorePresentationHandler {
  public:
    void Setup(GameplayState& gameState) override { gameplayState = gameState; }
    void HandleScoreAddition(int number, Tile& tile) override;

    void Describe(Fields& field) override;

  private:
    Ref<GameplayState> gameplayState;
    Ref<Node> coinMolde;
    Ref<Node> targetTransform;
    CurvedMovementInfo coinMovement;
};
