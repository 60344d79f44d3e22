/*
 * Declares a bead view that listens to the model's dirtiness through dirtinessChanged and answers
 * with a burst and a clip.
 */
#pragma once

#include <string>

#include "board/model/TileStates.h"
#include "board/view/TilePresenter.h"

// May be dirty, and shows when that changes.
class ColoredBeadTilePresenter : public TilePresenter {
  public:
    void Describe(Fields& field) override;

  protected:
    void InternalSetup() override;
    void PlayHitAnimation(Delegate<> onCompleted) override;

  private:
    struct DirtinessAnimationInfo {
        void Describe(Fields& field);

        // Played once when the bead becomes clean, not for as long as it is clean.
        std::string cleanAnimation;
        std::string dirtyAnimation;
    };
    void HandleDirtinessChange(DirtinessState state);

    DirtinessAnimationInfo changingAnimationInfo;
    std::string changingBurst;
    Connection dirtinessChanged;
};
