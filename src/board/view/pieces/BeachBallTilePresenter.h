#pragma once

#include "board/model/TileColor.h"
#include "board/view/TilePresenter.h"

// One part of a beach ball: a colour that it still waits for.
class BeachBallColorPresenter : public Base {
  public:
    TileColor GetColor() const { return color; }
    void Show(std::size_t index, std::size_t count);  // as one of `count` equal parts around the ball
    void PlayDisappearingEffect();

    void Describe(Fields& field) override;

  private:
    TileColor color = TileColor::None;
    Ref<Image> image;
    Ref<Rig> rig;
};

// Turns white part by part.
class BeachBallTilePresenter : public TilePresenter {
  public:
    void PlayActivationEffect(Delegate<> onCompleted);

    void Describe(Fields& field) override;

  protected:
    void InternalSetup() override;
    void PlayHitAnimation(Delegate<> onCompleted) override;

  private:
    void OnColorRemoved(TileColor color);

    std::vector<Ref<BeachBallColorPresenter>> colorsContainer;
    std::string activationAnimation;
    Connection colorRemoved;
};
