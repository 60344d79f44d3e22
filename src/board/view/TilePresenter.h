#pragma once

#include "board/model/Tile.h"
#include "board/view/PiecePresenter.h"

class TileStackPresenter;

// What happens to a piece that was gathered for a goal of the level.
enum class GoalExit { Flies = 0, BreaksBeforeFlying = 1, StaysInPlace = 2 };

// The view of a tile, in the view of its stack. It comes from a pool and is set up anew for each tile.
class TilePresenter : public PiecePresenter {
  public:
    void Setup(Tile& newTile, TileStackPresenter& newOwner);

    // Shows a hit. The tile has already taken it, and may be destroyed.
    void PlayHitEffect(Delegate<> onCompleted) { PlayHitAnimation(std::move(onCompleted)); }
    // Takes the view off the board and back to its pool.
    void Destroy();
    void SetDestroyAction(Delegate<TilePresenter&> action) { destroyAction = std::move(action); }

    // Call this when the tile has gone into another stack.
    void MoveTo(TileStackPresenter& newOwner);

    GoalExit AsGoal() const { return asGoal; }

    Tile& GetTile() const { return *tile; }
    bool Shows(const Tile& other) const { return tile.Get() == &other; }
    TileStackPresenter& Owner() const;

    void Describe(Fields& field) override;

  protected:
    virtual void InternalSetup() {}
    virtual void PlayHitAnimation(Delegate<> onCompleted);

  private:
    GoalExit asGoal = GoalExit::Flies;
    Ptr<Tile> tile;
    Ref<TileStackPresenter> owner;
    Delegate<TilePresenter&> destroyAction;
};

// The tile's view; absent when it has none, or has given it back.
Ptr<TilePresenter> PresenterOf(const Tile& tile);
