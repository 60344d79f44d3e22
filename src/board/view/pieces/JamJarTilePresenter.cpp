/*
 * Draws a jam jar as a rig whose skin is the model's fill colour. Setup shows the current state
 * without a transition, and a hit plays the filling with its sound. Both apply the colour first
 * and use the result to tell whether there is a filling to show.
 */
#include "board/model/kinds/JamJar.h"
#include "board/view/PieceState.h"
#include "board/view/TilePresenter.h"
#include "board/view/screen/GameplaySoundManager.h"
#include "kit/Type.h"
#include "kit/ValueType.h"

namespace {

// Shows the colour that its model was filled with. A colour without a skin is not shown.
class JamJarTilePresenter : public TilePresenter {
  public:
    void Describe(Fields& field) override;

  protected:
    void InternalSetup() override;
    void PlayHitAnimation(Delegate<> onCompleted) override;

  private:
    bool ApplyColor();  // false if the jar has no skin for it

    Ref<Rig> jar;
    std::string fillingSound;
};

const Named<JamJarTilePresenter, TilePresenter> named("Zoror3.Presentation.Gameplay.Tiles.JamJarTilePresenter");

}  // namespace

bool JamJarTilePresenter::ApplyColor() { return jar->SetSkin(LowerNameOf(As<JamJar>(GetTile())->FilledColor())); }

void JamJarTilePresenter::InternalSetup() { jar->Play(ApplyColor() ? "full" : "empty"); }

void JamJarTilePresenter::PlayHitAnimation(Delegate<> onCompleted) {
    // A destroyed jar gets the common hit animation, not the filling.
    if (GetTile().IsDestroyed()) return TilePresenter::PlayHitAnimation(std::move(onCompleted));
    // With no skin there is no clip to wait for, so the callback runs here; otherwise it runs when
    // "fill" ends.
    if (!ApplyColor()) return onCompleted();
    if (ServiceLocator::Has<GameplaySoundManager>())
        ServiceLocator::Find<GameplaySoundManager>().PlayHitSound(fillingSound);
    jar->Play("fill", {}, std::move(onCompleted));
}

void JamJarTilePresenter::Describe(Fields& field) {
    TilePresenter::Describe(field);
    field("jar", jar);
    field("fillingSound", fillingSound);
}
