#pragma once

#include "board/view/IGoalTargetGathering.h"
#include "board/view/TilePresenter.h"

// Comes back in another colour after each hit; the one before fades away. The last hit is seen, and a goal gets a black
// one.
class EightBallTilePresenter : public TilePresenter, public IGoalTargetGathering {
  public:
    void OnGoalTargetGathering() override;

    void Describe(Fields& field) override;

  protected:
    void InternalSetup() override;
    void PlayHitAnimation(Delegate<> onCompleted) override;

  private:
    void FadeAway(std::string_view look);

    float fadingTime = 0;
    std::string goalDrawing;
    Ref<Image> overlay;
};
