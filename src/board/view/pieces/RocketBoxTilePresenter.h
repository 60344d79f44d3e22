#pragma once

#include <string>
#include <vector>

#include "board/view/TilePresenter.h"
#include "board/view/ports/SeekingRocketPresenter.h"

// Has its rockets ready, each where it leaves the box and looking another way.
class RocketBoxTilePresenter : public TilePresenter {
  public:
    void PlayActivationEffect(Delegate<> onCompleted);
    // Ready to be launched. The box keeps its own for whoever it shows next.
    SeekingRocketPresenter& TakeRocket(std::size_t index, Node& container) const;

    void Describe(Fields& field) override;

  private:
    std::vector<Ref<SeekingRocketPresenter>> seekingRocketPresenters;
    std::string activationAnimation;
    std::string activationAudioClip;
};
