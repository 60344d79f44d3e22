/*
 * Shows a cleaner's fill with two images, and plays the clips and sounds of its run. Setup
 * connects UpdateFill to the model and then calls it once itself, so that the tank is right before
 * the first change. PlayEndEffect stops the sound that PlayStartEffect began, so it belongs after
 * it.
 */
#include "board/view/pieces/VacuumCleanerTilePresenter.h"

#include <algorithm>

#include "board/model/kinds/VacuumCleaner.h"
#include "board/view/PieceState.h"
#include "board/view/screen/GameplaySoundManager.h"
#include "kit/Type.h"
#include "kit/ValueType.h"

const Named<VacuumCleanerTilePresenter, TilePresenter> named(
    "Zoror3.Presentation.Gameplay.Tiles.VacuumCleanerTilePresenter");

void VacuumCleanerTilePresenter::InternalSetup() {
    VacuumCleaner& cleaner = *As<VacuumCleaner>(GetTile());
    fillChanged = cleaner.onFillChanged.Connect(*this, &VacuumCleanerTilePresenter::UpdateFill);
    fillImage1->SetSprite(FillIn("board/vacuum-cleaner-fill-{color}", cleaner));
    fillImage2->SetColor(mainFillColor);
    // Must come before UpdateFill, which hides the tank of a cleaner that is already full. The
    // other way round, a full one would show its tank again.
    tank->SetActive(true);
    UpdateFill(cleaner.CurrentFill());
    Play("idle");
}

void VacuumCleanerTilePresenter::UpdateFill(int fill) {
    const VacuumCleaner& cleaner = *As<VacuumCleaner>(GetTile());
    // 15 of 20 gives 0.75. The divisor is at least 1, so a target of 0 does not divide by zero.
    const float ratio = float(fill) / float(std::max(cleaner.targetNumber, 1));
    fillImage1->SetFillAmount(ratio);
    fillImage2->SetFillAmount(ratio + secondFillOffset);
    if (cleaner.IsFilled()) tank->SetActive(false);
}

void VacuumCleanerTilePresenter::PlayStartEffect(Delegate<> onCompleted) {
    if (ServiceLocator::Has<GameplaySoundManager>())
        ServiceLocator::Find<GameplaySoundManager>().TryPlay(startAudioClip, false, 1);
    Play(startAnimation, std::move(onCompleted));
}

// Goes to the rig itself to ask for a loop. There is no callback, as a loop does not complete.
void VacuumCleanerTilePresenter::PlayMovingEffect() { GetRig()->Play(movingAnimation, {.loop = true}); }

void VacuumCleanerTilePresenter::PlayEndEffect() {
    if (!ServiceLocator::Has<GameplaySoundManager>()) return;
    GameplaySoundManager& sounds = ServiceLocator::Find<GameplaySoundManager>();
    sounds.TryStop(startAudioClip);
    sounds.TryPlay(endAudioClip, false, 1);
}

void VacuumCleanerTilePresenter::Describe(Fields& field) {
    TilePresenter::Describe(field);
    field("tank", tank);
    field("fillImage1", fillImage1);
    field("fillImage2", fillImage2);
    field("mainFillColor", mainFillColor);
    field("secondFillOffset", secondFillOffset);
    field("startAnimation", startAnimation);
    field("movingAnimation", movingAnimation);
    field("startAudioClip", startAudioClip);
    field("endAudioClip", endAudioClip);
}
