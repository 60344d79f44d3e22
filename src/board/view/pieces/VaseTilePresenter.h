#pragma once

#include <deque>
#include <string>

#include "board/model/TileColor.h"
#include "board/view/TilePresenter.h"

class VaseFlower;

// One flower: a bud until its turn comes.
class VaseFlowerPresenter : public Base {
  public:
    TileColor GetColor() const { return Color; }
    void SetColor(TileColor color) { Color = color; }
    void PlayInactive();
    void PlayIdle();
    void PlayActivation();  // opens in its colour
    void PlayPopAnimation(Delegate<> onCompleted);

    void Describe(Fields& field) override;

  private:
    void ApplySkinColor();

    TileColor Color = TileColor::None;
    Ref<Rig> flowerRigbone;
    std::string idleAnimation;
    std::string inactiveAnimation;
    std::string activationAnimation;
    std::string popAnimation;
};

// Its flowers stand in a row or a column, in the order in which they leave. Each flies to its goal, the last one while
// the vase fades.
class VaseTilePresenter : public TilePresenter {
  public:
    void AnimateFlowerConsumption(const VaseFlower& consumedFlower) { PopFlower(consumedFlower, {}); }

    void Describe(Fields& field) override;

  protected:
    void InternalSetup() override;
    std::vector<PieceDetail> Details() const override;
    void PlayHitAnimation(Delegate<> onCompleted) override;

  private:
    void ArrangeFlowers(float duration);
    void PopFlower(const VaseFlower& consumedFlower, Delegate<> onCompleted);
    void FadeAway();

    Ref<Node> flowersGrid;
    Ref<VaseFlowerPresenter> flowerMolde;
    float flowerDistance = 0;
    float disappearDelay = 0.4f;
    float disappearMoveOffset = 100;
    std::deque<Ref<VaseFlowerPresenter>> flowerPresenters;
};
