/*
 * Shows a bead and the changes of its dirtiness. InternalSetup subscribes to the model, and each
 * change reported there refreshes the bead, sets off a burst and plays the clip for the new state.
 * Hits take another path: PlayHitAnimation completes at once for a surviving bead and leaves only
 * the last hit to the base class.
 */
#include <string>

#include "board/model/TileStates.h"
#include "board/model/kinds/ColoredBead.h"
#include "board/view/BoardBursts.h"
#include "board/view/TilePresenter.h"
#include "kit/Type.h"
#include "kit/ValueType.h"

namespace {

// A bead may be dirty. This view shows when it gets dirty or clean.
class ColoredBeadTilePresenter : public TilePresenter {
  public:
    void Describe(Fields& field) override;

  protected:
    void InternalSetup() override;
    void PlayHitAnimation(Delegate<> onCompleted) override;

  private:
    struct DirtinessAnimationInfo {
        void Describe(Fields& field);

        std::string cleanAnimation;
        std::string dirtyAnimation;
    };
    void HandleDirtinessChange(DirtinessState state);

    DirtinessAnimationInfo changingAnimationInfo;
    std::string changingBurst;
    Connection dirtinessChanged;
};

const Named<ColoredBeadTilePresenter, TilePresenter> named(
    "Zoror3.Presentation.Gameplay.Tiles.ColoredBeadTilePresenter");

}  // namespace

void ColoredBeadTilePresenter::InternalSetup() {
    // Connecting does not show the present state, so setup itself plays no burst or clip for a
    // bead that starts dirty.
    dirtinessChanged =
        As<ColoredBead>(GetTile())->onDirtinessChanged.Connect(*this, &ColoredBeadTilePresenter::HandleDirtinessChange);
}

void ColoredBeadTilePresenter::HandleDirtinessChange(DirtinessState state) {
    Refresh();
    ServiceLocator::Find<BoardBursts>().Play(changingBurst, GetNode().WorldPosition());
    // The clip belongs to the state just entered: Clean takes cleanAnimation, and any other state
    // takes dirtyAnimation.
    Play(state == DirtinessState::Clean ? changingAnimationInfo.cleanAnimation : changingAnimationInfo.dirtyAnimation);
}

// If the bead survives a hit, HandleDirtinessChange shows what has changed.
void ColoredBeadTilePresenter::PlayHitAnimation(Delegate<> onCompleted) {
    // At level 1 the caller goes on without waiting for the dirtiness clip, which has no
    // completion callback. At level 0 the base class gets the callback instead, and it must be
    // passed on or the hit would never be reported as over.
    if (GetTile().CurrentLevel() > 0) return onCompleted();
    TilePresenter::PlayHitAnimation(std::move(onCompleted));
}

void ColoredBeadTilePresenter::Describe(Fields& field) {
    TilePresenter::Describe(field);
    field("changingAnimationInfo", changingAnimationInfo);
    field("changingBurst", changingBurst);
}

void ColoredBeadTilePresenter::DirtinessAnimationInfo::Describe(Fields& field) {
    field("cleanAnimation", cleanAnimation);
    field("dirtyAnimation", dirtyAnimation);
}
