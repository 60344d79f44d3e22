/*
 * Shows a blanket held by ropes, each with its own hit count. InternalSetup hands every intact
 * rope its remaining hits, and a rope turns these into clip names by counting the hits taken. Rope
 * hits, ordinary hits and the final shrinking are separate calls, and each reports its end through
 * its callback.
 */
#include "board/view/pieces/BlanketTilePresenter.h"

#include <algorithm>
#include <fmt/format.h>

#include "board/model/CoreGameplayLogTag.h"
#include "board/model/kinds/Blanket.h"
#include "foundation/base/DebugPro.h"
#include "kit/Type.h"
#include "kit/ValueType.h"
#include "runtime/motion/Tween.h"

const Named<BlanketRopeTilePresenter, Base> namedBlanketRopeTilePresenter(
    "Zoror3.Presentation.Gameplay.Tiles.BlanketRopeTilePresenter");
const Named<BlanketTilePresenter, TilePresenter> namedBlanketTilePresenter(
    "Zoror3.Presentation.Gameplay.Tiles.BlanketTilePresenter");

void BlanketRopeTilePresenter::SetupRope(int hitsRemaining) {
    currentHitsRemaining = hitsRemaining;
    // Clips count upwards while hits count down: with a maximum of 3, a rope with 2 hits left
    // shows clip "1", and an untouched one shows "0".
    PlayAnimation(std::to_string(maxAnimationHits - hitsRemaining), {});
}

void BlanketRopeTilePresenter::PlayRopeHitAnimation(int newHitsRemaining, Delegate<> onCompleted) {
    // Must be worked out before the stored count is replaced. With a maximum of 3, going from 2
    // hits left to 1 plays "1_2", and the next hit starts from there.
    const int before = maxAnimationHits - currentHitsRemaining;
    currentHitsRemaining = newHitsRemaining;
    PlayAnimation(fmt::format("{}_{}", before, maxAnimationHits - newHitsRemaining), std::move(onCompleted));
}

void BlanketRopeTilePresenter::PlayAnimation(const std::string& animation, Delegate<> onCompleted) {
    if (skeletonGraphic->HasClip(animation)) return skeletonGraphic->Play(animation, {}, std::move(onCompleted));
    DebugPro::LogError<CoreGameplayLogTag>(
        fmt::format("Failed to play animation '{}' on rope {}: there is no such clip", animation, NameOf(direction)));
    // A missing clip is logged, but the callback still runs, so that a gap in the art can't stall
    // whoever waits for the hit.
    onCompleted();
}

void BlanketRopeTilePresenter::Describe(Fields& field) {
    Base::Describe(field);
    field("direction", direction);
    field("maxAnimationHits", maxAnimationHits);
    field("skeletonGraphic", skeletonGraphic);
}

void BlanketTilePresenter::InternalSetup() {
    for (const Ref<BlanketRopeTilePresenter>& rope : ropePresenters) {
        const int hits = As<Blanket>(GetTile())->GetRopeHitsRemaining(rope->Direction());
        // A torn rope is hidden and gets no setup, so no clip is sought for zero hits.
        rope->GetNode().SetActive(hits > 0);
        if (hits > 0) rope->SetupRope(hits);
    }
}

// The blanket hasn't counted this hit yet, so one is taken off its number: 2 hits left are passed
// on as 1. A direction without a rope completes at once.
void BlanketTilePresenter::PlayRopeHitAnimation(BlanketRopeDirection actualDirection, Delegate<> onCompleted) {
    const auto rope = std::ranges::find(ropePresenters, actualDirection, &BlanketRopeTilePresenter::Direction);
    if (rope == ropePresenters.end()) return onCompleted();
    (*rope)->PlayRopeHitAnimation(As<Blanket>(GetTile())->GetRopeHitsRemaining(actualDirection) - 1,
                                  std::move(onCompleted));
}

void BlanketTilePresenter::PlayDestroyAnimation(Delegate<> onCompleted, float duration) {
    // The default target scale keeps the width and takes the height to 0, so the blanket folds
    // flat.
    ScaleTo(GetNode(), targetScale, duration).SetEase(Ease::InOutExpo).OnComplete(std::move(onCompleted));
}

// Leaves out the base animation and completes immediately. The effects show only while the blanket
// survives; PlayDestroyAnimation handles its end.
void BlanketTilePresenter::PlayHitAnimation(Delegate<> onCompleted) {
    if (!GetTile().IsDestroyed()) ShowHitEffects();
    onCompleted();
}

void BlanketTilePresenter::Describe(Fields& field) {
    TilePresenter::Describe(field);
    field("ropePresenters", ropePresenters);
    field("targetScale", targetScale);
}
