#pragma once

#include "board/engine/GameplaySystem.h"
#include "board/model/GameBoard.h"

class BoardBlockageController;
struct ExecutedSwapsData;
struct RequestedSwapsData;
class SwappingPresentationHandler;

// Lets the view exchange the tiles of two squares as the player asked, and then exchanges them on the board.
class SwapExecutionSystem : public GameplaySystem {
  public:
    explicit SwapExecutionSystem(GameplayController& gameplayController);

    void Update(float dt) override;

    // Whether a swap from this square would be carried out now. If it matches nothing, it is still taken back.
    bool CanSwap(CellStack& origin, Direction direction) const;

  private:
    bool IsValidForSwapping(const CellStack& cellStack) const;
    bool CanReceive(const CellStack& destination) const;
    void OnSwapCompleted(CellStack& origin, CellStack& destination);

    GameBoard& gameBoard;
    BoardBlockageController& boardBlockageController;
    RequestedSwapsData& requestedSwapsData;
    ExecutedSwapsData& executedSwapsData;
    Ptr<SwappingPresentationHandler> presentationHandler;
};
