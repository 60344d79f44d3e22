/*
 * Shows the pieces of a hose and its head, with destroy clips and head angles looked up by
 * direction. Hits come in two ways: PlayHitAnimation with a callback serves the ordinary hit and
 * often just completes, while the one without arguments plays the hose's own hit clip. The head
 * runs the hose's setup first and then takes its first direction from the model.
 */
#include "board/view/pieces/HoseTilePresenter.h"

#include <algorithm>
#include <fmt/format.h>

#include "board/model/TileStack.h"
#include "board/model/kinds/Hose.h"
#include "kit/Log.h"
#include "kit/Type.h"
#include "kit/ValueType.h"
#include "runtime/motion/Tween.h"

const Named<HoseTilePresenter, TilePresenter> namedHoseTilePresenter(
    "Zoror3.Presentation.Gameplay.Tiles.HoseTilePresenter");
const Named<HoseHeadTilePresenter, HoseTilePresenter> namedHoseHeadTilePresenter(
    "Zoror3.Presentation.Gameplay.Tiles.HoseHeadTilePresenter");

void HoseTilePresenter::InternalSetup() {
    // PlayDestroyAnimation multiplies this size, not the current one, so playing it twice does not
    // scale the piece twice.
    initialScale = skeletonGraphic->Scale().Flat();
    PlayAnimation(animationEntry.idle);
}

// The port shows the hits on a hose. Here only a piece that has left the board and is still visible disappears, like
// other pieces do.
void HoseTilePresenter::PlayHitAnimation(Delegate<> onCompleted) {
    // Asks whether the parent's stack still holds this tile. A piece that is on the board, or is
    // hidden, only completes.
    const bool isOnBoard = GetTile().Parent()->Stack().contains(GetTile());
    if (!isOnBoard && Visible())
        PlayHit(true, std::move(onCompleted));
    else
        onCompleted();
}

void HoseTilePresenter::PlayHitAnimation() { PlayAnimation(animationEntry.hit); }

void HoseTilePresenter::PlayDestroyAnimation(Direction direction, Delegate<> onComplete) {
    const auto entry = std::ranges::find(animationEntry.destroy, direction, &DestroyRigboneAnimation::direction);
    if (entry == animationEntry.destroy.end()) {
        // A direction without an entry is logged and still completes, so whoever waits for the
        // clip goes on. The piece keeps its scale and shows no hit effects.
        LogError(fmt::format("Couldn't find Destroy animation for direction: {}", NameOf(direction)));
        return onComplete();
    }
    ShowHitEffects();
    skeletonGraphic->SetScale(Vector3(entry->scale * initialScale, 1));
    PlayAnimation(entry->animation, std::move(onComplete));
}

void HoseTilePresenter::PlayAnimation(std::string_view clip, Delegate<> onComplete) {
    // The idle, hit and destroy clips all pass through here, so the rig is put to rest before each
    // of them.
    GetRig()->Rest();
    Play(clip, std::move(onComplete));
}

void HoseTilePresenter::Describe(Fields& field) {
    TilePresenter::Describe(field);
    field("skeletonGraphic", skeletonGraphic);
    field("animationEntry", animationEntry);
}

void HoseTilePresenter::AnimationEntry::Describe(Fields& field) {
    field("idle", idle);
    field("hit", hit);
    field("destroy", destroy);
}

void HoseTilePresenter::DestroyRigboneAnimation::Describe(Fields& field) {
    field("direction", direction);
    field("scale", scale);
    field("animation", animation);
}

void HoseHeadTilePresenter::InternalSetup() {
    HoseTilePresenter::InternalSetup();
    // The head needs at least one initial direction, as at(0) reads the first. This starts a turn,
    // which the next line ends at its final angle.
    SetRigboneRotation(As<HoseHead>(GetTile())->GetInitialDirection().at(0));
    StopMotion(*skeletonGraphic, Ending::Completing);  // no turning at first: it already lies that way
}

void HoseHeadTilePresenter::SetRigboneRotation(Direction direction) {
    const auto entry = std::ranges::find(rigboneRotations, direction, &RigboneRotation::direction);
    // Nobody waits for a turn, so a missing direction is only logged, and the head keeps its angle
    // and facing.
    if (entry == rigboneRotations.end())
        return LogError(fmt::format("Couldn't find Rigbone Rotation for direction: {}", NameOf(direction)));
    // The angle comes from the table, not from the direction itself, so each direction the head
    // can take needs an entry in rigboneRotations.
    RotateTo(*skeletonGraphic, entry->angle, 0.12f);
    Turn(direction);
}

void HoseHeadTilePresenter::Describe(Fields& field) {
    HoseTilePresenter::Describe(field);
    field("rigboneRotations", rigboneRotations);
}

void HoseHeadTilePresenter::RigboneRotation::Describe(Fields& field) {
    field("direction", direction);
    field("angle", angle);
}
