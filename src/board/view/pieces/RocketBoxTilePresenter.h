#pragma once

#include <string>
#include <vector>

#include "board/view/TilePresenter.h"
#include "board/view/ports/SeekingRocketPresenter.h"

// Holds its rockets ready. Each lies where it will leave the box, and points in another direction.
class RocketBoxTilePresenter : public TilePresenter {
  public:
    void PlayActivationEffect(Delegate<> onCompleted);
    // Returns a copy of a rocket, ready to be launched. The box keeps its own, as its view will be used again.
    SeekingRocketPresenter& TakeRocket(std::size_t index, Node& container) const;

    void Describe(Fields& field) override;

  private:
    std::vector<Ref<SeekingRocketPresenter>> seekingRocketPresenters;
    std::string activationAnimation;
    std::string activationAudioClip;
};
