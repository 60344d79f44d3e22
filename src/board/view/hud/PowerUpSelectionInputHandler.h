/*
 * Declares the layer that takes touches during aiming. Its state is the board, filled in by Setup,
 * and the activator, held from EnablePowerUpSelection to Disable.
 */
#pragma once

#include "board/engine/GameplayController.h"
#include "board/view/hud/PowerUpActivator.h"
#include "foundation/platform/Base.h"
#include "runtime/interface/Pointer.h"
#include "runtime/motion/Tween.h"

// Lies over the board while a power-up is aimed: it darkens all that cannot be a target, and takes the touches.
class PowerUpSelectionInputHandler : public Base, public PressHandler, public DragHandler {
  public:
    void Setup(GameplayController& gameplayController);

    void EnablePowerUpSelection(PowerUpActivator& powerUpActivator);
    void Disable();

    void OnPress(const PointerEvent& event) override;
    // A choice is made on the press or during the drag, so letting go has nothing left to do.
    void OnRelease(const PointerEvent& event) override {}
    void OnBeginDrag(const PointerEvent& event) override {}
    void OnDrag(const PointerEvent& event) override;
    void OnEndDrag(const PointerEvent& event) override {}

    void Describe(Fields& field) override;

  private:
    Ptr<CellStack> CellStackAt(Vector3 worldPosition) const;
    void CoverAround(Rect board);
    Tween Fade(float alpha);

    // Copied once for each empty square; the copies are switched on, not this node.
    Ref<Node> deactiveTileImageMolde;
    Ref<Node> selectionFrame;
    Ref<Node> insideImageContainer;
    Ref<Node> leftOutsideImage, rightOutsideImage, topOutsideImage, bottomOutsideImage;
    Ptr<GameBoard> gameBoard;
    // Empty while nothing is being aimed, which is how OnDrag knows that it should do nothing.
    Ref<PowerUpActivator> currentPowerUpActivator;
};
