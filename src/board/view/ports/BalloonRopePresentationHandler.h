#pragma once

#include "board/view/screen/PresentationController.h"

class GameBoard;

// Puts the strings of all balloons above the pieces.
class BalloonRopePresentationHandler : public PresentationController {
  public:
    void Setup(GameplayState& gameState) override;
    void Arrange(const GameBoard& board);

    void Describe(Fields& field) override;

  private:
    Ref<Node> balloonRopesParent;
};
