/*
 * Waits for a while, then plays a clip on one tile stack again and again and lays glows over the
 * cells of the hint. Apply starts the routine ShowLater, which calls Show once and then repeats
 * the clip for as long as noddingTileStack is set. Stop ends the routine and clears the stack and
 * the glows, and Apply calls it first, so that an earlier hint is put away before the next one is
 * due.
 */
#include "board/view/hud/HintingPresentationPort.h"

#include <algorithm>

#include "board/view/ViewOf.h"
#include "kit/Type.h"
#include "kit/ValueType.h"
#include "runtime/interface/Image.h"
#include "runtime/motion/Tween.h"

const Named<HintingPresentationPort, Base> named("Zoror3.Presentation.Gameplay.HintingPresentationPort");

namespace {
constexpr float FadingDuration = 0.15f;
}

void HintingPresentationPort::Apply(const Hint& hint) {
    Stop();
    StartRoutine(ShowLater(hint));
}

// Takes the hint by value, because the routine still needs it after Apply has returned.
Routine HintingPresentationPort::ShowLater(Hint hint) {
    co_await Seconds(hintShowingDelay);
    Show(hint);
    // When the target had no tile stack, nothing was set in ShowOn and the loop ends without a
    // nod.
    while (noddingTileStack) {
        noddingTileStack->Play(noddingClip);
        co_await Seconds(repetitionDelay);
    }
}

void HintingPresentationPort::Show(const Hint& hint) {
    if (const auto* activation = std::get_if<ActivationHint>(&hint)) {
        ShowOn(*activation->target, activationAnimationClip);
    } else if (const auto* move = std::get_if<MoveHint>(&hint)) {
        ShowOn(*move->origin, ClipFor(*move->origin, *move->destination));
    } else if (const auto* match = std::get_if<MatchHint>(&hint)) {
        ShowOn(*match->origin, ClipFor(*match->origin, *match->destination));
        // The origin already glows through ShowOn. These cells glow too, but do not nod.
        for (const Ptr<CellStack> matched : match->otherMatchedCellStacks) Glow(*matched);
    }
}

const std::string& HintingPresentationPort::ClipFor(const CellStack& origin, const CellStack& destination) const {
    const Direction direction = RelativeDirectionOf(origin.Position(), destination.Position());
    // A direction without an entry in the list falls back to the idle clip, so the tile still
    // glows but gets no nod of its own.
    const auto clip = std::ranges::find(directionalAimationClips, direction, &DirectionalAimationClipInfo::direction);
    return clip == directionalAimationClips.end() ? idlleAnimationClip : clip->animationClip;
}

void HintingPresentationPort::ShowOn(const CellStack& target, const std::string& clip) {
    if (!target.HasTileStack()) return;
    noddingTileStack = ViewOf(*target.CurrentTileStack()).Get<Rig>().Get();
    noddingClip = clip;
    Glow(target);
}

void HintingPresentationPort::Glow(const CellStack& cellStack) {
    Node& glow = glowMolde->Copy(*effectContainer);
    // Placed before it is switched on, so that it does not show up elsewhere first.
    glow.SetWorldPosition(ViewOf(cellStack).WorldPosition());
    glow.SetActive(true);
    glows.push_back(glow);
}

void HintingPresentationPort::Stop() {
    // Comes first, so that a hint still waiting cannot appear after the cleanup, nor another nod
    // begin.
    StopRoutines();
    if (noddingTileStack) noddingTileStack->Play(idlleAnimationClip, {.fade = FadingDuration});
    noddingTileStack = nullptr;
    // The list is taken out of the field, so a second Stop does not fade the same glows again.
    for (const Ref<Node>& glow : std::exchange(glows, {})) {
        if (!glow) continue;
        glow->Get<Rig>()->Clear();
        FadeTo(*glow->Get<Image>(), 0, FadingDuration);
        // Delayed by the length of the fade, so the glow is removed only once it has faded out.
        glow->Destroy(FadingDuration);
    }
}

void HintingPresentationPort::Describe(Fields& field) {
    Base::Describe(field);
    field("hintShowingDelay", hintShowingDelay);
    field("repetitionDelay", repetitionDelay);
    field("directionalAimationClips", directionalAimationClips);
    field("activationAnimationClip", activationAnimationClip);
    field("idlleAnimationClip", idlleAnimationClip);
    field("glowMolde", glowMolde);
    field("effectContainer", effectContainer);
}

void HintingPresentationPort::DirectionalAimationClipInfo::Describe(Fields& field) {
    field("animationClip", animationClip);
    field("direction", direction);
}
