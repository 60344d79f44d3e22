#pragma once

#include "board/view/screen/PresentationController.h"
#include "kit/Delegate.h"
#include "kit/Signal.h"
#include "runtime/interface/Canvas.h"

class ExplosiveTile;

// Takes the board away when the level is won. It does not come back.
class ClosingBoardEffectController : public Base {
  public:
    void CloseBoard(Delegate<> onCloseBoard);  // ignored while the board is closing; onCloseBoard is not called then
    void Describe(Fields& field) override;

  private:
    Ref<CanvasGroup> board;
    float closingTime = 0;
    bool isStarted = false;
};

// Shakes the board when a TNT barrel goes off, and when many special pieces set each other off.
class GameplayCameraShakePresentation : public PresentationController {
  public:
    void Setup(GameplayState& gameState) override;
    void ShakeCamera(float duration);
    void Describe(Fields& field) override;

  private:
    void OnTileExplosion(ExplosiveTile& tile);
    void OnExplosionCombo(int comboAmount);
    Routine Shake(float duration);

    Ref<Node> boardGame;
    Vector3 originalLocalPosition;
    Connection explosions;
    Connection combos;
};
