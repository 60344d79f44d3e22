#pragma once

#include "board/view/TilePresenter.h"

// Sand lies flat, with a heap on it while there is more. Some of what is buried below sticks out.
class BaseSandTilePresenter : public TilePresenter {
  public:
    void Describe(Fields& field) override;

  protected:
    void InternalSetup() override;
    std::vector<PieceDetail> Details() const override;
    void PlayHitAnimation(Delegate<> onCompleted) override;

  private:
    struct StuckOutItemAnimationInfo {
        void Describe(Fields& field);

        std::string itemType;  // the tile's class
        std::string idleAnimation;
        std::string destroyAnimation;
    };
    void ShowStuckOutItem();

    Ref<Rig> overlaySkeletonGraphic;
    Ref<Rig> stuckOutItemSkeletonGraphic;
    std::vector<std::string> overlayIdleAnimations;  // from the second level on
    std::vector<std::string> overlayPopAnimations;   // by the level that is left
    std::vector<StuckOutItemAnimationInfo> stuckOutItemAnimationInfos;
    const StuckOutItemAnimationInfo* currentStuckOutItemAnimationInfo = nullptr;
};
