#pragma once

#include "board/view/TilePresenter.h"

// Looks where it goes and where it strikes.
class CatTilePresenter : public TilePresenter {
  public:
    void PlayIdle(Direction direction);
    void PlayMoveAnimation(Direction direction);
    // `onHit` comes when its paw falls.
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
    const DirectionalAnimationData& LookTo(Direction direction);

    std::vector<DirectionalAnimationData> animationsData;
    Connection events;
};
