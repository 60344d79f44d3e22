/*
 * Plays the clips and the burst of a thing that is thrown, and steps a glass through its
 * animations as its tray is hit. Burst is also registered by name among the fields.
 */
#include "board/view/pieces/ThrownElementPresenter.h"

#include "board/view/BoardBursts.h"
#include "board/view/screen/GameplaySoundManager.h"
#include "kit/Type.h"
#include "kit/ValueType.h"

const Named<IceMakerElementPresenter, Base> namedIceMakerElementPresenter(
    "Zoror3.Presentation.Gameplay.Tiles.IceMakerElementPresenter");
const Named<LemonadeTrayTileElementPresenter, Base> namedLemonadeTrayTileElementPresenter(
    "Zoror3.Presentation.Gameplay.Tiles.LemonadeTrayTileElementPresenter");

void ThrownElementPresenter::PlayPopingEffect() { rig->Play("poping"); }

void ThrownElementPresenter::PlayDestroyEffect(Delegate<> onComplete) {
    constexpr float overlap = 0.05f;  // seconds until the piece that it becomes is visible in its place
    rig->Play("poping-end", {.fade = 0.08f}, std::move(onComplete));
    // Timed by the clip's length, not by its callback: a clip of 0.5 seconds keeps the node for
    // 0.55.
    GetNode().Destroy(rig->LengthOf("poping-end") + overlap);
}

void ThrownElementPresenter::Burst() {
    ServiceLocator::Find<BoardBursts>().Play(burst, GetNode().WorldPosition());
    if (ServiceLocator::Has<GameplaySoundManager>()) ServiceLocator::Find<GameplaySoundManager>().PlayHitSound(sound);
}

void ThrownElementPresenter::Describe(Fields& field) {
    Base::Describe(field);
    field("rig", rig);
    field("burst", burst);
    field("sound", sound);
    field.Call("Burst", &ThrownElementPresenter::Burst);
}

void LemonadeTrayTileElementPresenter::PlayHitAnimation(Delegate<> onComplete) {
    // Moves on before playing, as entry 0 is the untouched glass. With 3 animations, two hits play
    // entries 1 and 2, and the third completes at once. The index stops at the size, so further
    // hits do the same.
    if (currentAnimationIndex < animations.size()) ++currentAnimationIndex;
    if (currentAnimationIndex >= animations.size()) return onComplete();
    rig->Play(animations[currentAnimationIndex], {}, std::move(onComplete));
}

void LemonadeTrayTileElementPresenter::Describe(Fields& field) {
    ThrownElementPresenter::Describe(field);
    field("animations", animations);
}
