#pragma once

#include "board/view/TilePresenter.h"

// Looks in the direction in which it walks or strikes.
class CatTilePresenter : public TilePresenter {
  public:
    void PlayIdle(Direction direction);
    void PlayMoveAnimation(Direction direction);
    // Calls `onHit` when the paw comes down.
    void PlayAttackAnimation(Direction direction, Delegate<> onHit, Delegate<> onCompleted);

    void Describe(Fields& field) override;

  private:
    struct DirectionalAnimationData {
        void Describe(Fields& field);

        Direction direction = Direction::None;
        std::string idleAnimationName;
        std::string moveAnimationName;
        std::string attackAnimation;
        std::string hitEvent;
    };
    const DirectionalAnimationData& LookTo(Direction direction);  // returns the clips for that direction

    std::vector<DirectionalAnimationData> animationsData;
    Connection events;
};
