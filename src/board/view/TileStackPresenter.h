#pragma once

#include "board/model/TileStack.h"
#include "board/model/components/TileStackPhysicalState.h"
#include "board/view/BoardDimensions.h"
#include "foundation/base/ComponentSystem.h"
#include "foundation/platform/Base.h"
#include "runtime/interface/Pointer.h"
#include "ui/players/AnimationPlayer.h"

class Tile;
class TilePresenterFactory;

// The view of what stands on a square. It follows the position of its model, unless other code moves it for a while.
class TileStackPresenter : public Base, public Component, public PressHandler, public DragHandler {
  public:
    void Setup(TileStack& newTileStack, TilePresenterFactory& tilePresenterFactory,
               Delegate<TileStackPresenter&> newOnGone);
    void SetupTilePresentationFor(Tile& tile, TilePresenterFactory& tilePresenterFactory);

    Node& Content() const { return *contentTransform; }  // holds the views of its tiles
    TileStack& GetTileStack() const { return *tileStack; }
    bool Shows(const TileStack& other) const { return tileStack.Get() == &other; }

    void SetLogicPositionUpdateFlag(bool value) { shouldUpdateToLogicalPositon = value; }
    void UpdatePosition(const BoardDimensions& dimensions);  // unless other code moves it
    // The tiles lean towards a finger that pulls at them, and go back when it lets go.
    void Lean(Vector2 offset);
    void StopLeaning();

    void OnPress(const PointerEvent& event) override;
    void OnRelease(const PointerEvent& event) override;
    void OnBeginDrag(const PointerEvent& event) override {}
    void OnDrag(const PointerEvent& event) override;
    void OnEndDrag(const PointerEvent& event) override {}

    void Describe(Fields& field) override;

  private:
    void ShowComingIn();
    void OnPhysicalStateChanged(PhysicsState state);
    void OnTileStackDestroyed();

    Ref<Node> contentTransform;
    Ref<AnimationPlayer> animationPlayer;
    Ptr<TileStack> tileStack;
    bool shouldUpdateToLogicalPositon = true;
    FloatVector2 lastPosition;
    FloatVector2 entrance;  // the square at which it came onto the board, or out of a portal
    float side = 0;         // from which it enters there: -1 from above, 1 from below; 0 once it is in
    Delegate<TileStackPresenter&> onGone;
    Connection destroyed;
    Connection physics;
};
