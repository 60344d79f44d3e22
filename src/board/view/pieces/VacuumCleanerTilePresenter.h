#pragma once

#include <string>

#include "board/view/TilePresenter.h"

class VacuumCleaner;

// Shows how full its tank is. Once the tank is full, it disappears, and the fan below it runs.
class VacuumCleanerTilePresenter : public TilePresenter {
  public:
    void PlayStartEffect(Delegate<> onCompleted);
    void PlayMovingEffect();
    void PlayLeavingEffect() { Play("leave"); }  // on its last square
    void PlayEndEffect();

    const Node& TankTransform() const { return *tank; }  // the gathered beads fly there

    void Describe(Fields& field) override;

  protected:
    void InternalSetup() override;

  private:
    void UpdateFill(int fill);

    Ref<Node> tank;
    Ref<Image> fillImage1;
    Ref<Image> fillImage2;  // foam on top of it
    Color mainFillColor;
    float secondFillOffset = 0;
    std::string startAnimation;
    std::string movingAnimation;
    std::string startAudioClip;
    std::string endAudioClip;
    Connection fillChanged;
};
