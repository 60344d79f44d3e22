#include "board/view/hud/HintingPresentationPort.h"

#include "board/model/CellStack.h"
#include "board/model/Tile.h"
#include "board/model/TileStack.h"
#include "board/view/hud/ViewOf.h"
#include "kit/ValueType.h"
#include "ui/players/AnimationPlayer.h"

void HintingPresentationPort::Apply(const Hint& hint) {
    Stop();
    StartRoutine(ShowLater(hint));
}

Routine HintingPresentationPort::ShowLater(Hint hint) {
    co_await Seconds(hintShowingDelay);
    Show(hint);
}

void HintingPresentationPort::Show(const Hint& hint) {
    if (const auto* activation = std::get_if<ActivationHint>(&hint)) {
        Nod(*activation->target, activationAnimationClip);
        Glow(*activation->target);
    } else if (const auto* move = std::get_if<MoveHint>(&hint)) {
        ShowMove(*move->origin, *move->destination);
    } else if (const auto* match = std::get_if<MatchHint>(&hint)) {
        ShowMove(*match->origin, *match->destination);
        for (const Ptr<CellStack> matched : match->otherMatchedCellStacks) Glow(*matched);
    }
}

void HintingPresentationPort::ShowMove(CellStack& origin, const CellStack& destination) {
    const Direction direction = RelativeDirectionOf(origin.Position(), destination.Position());
    for (const DirectionalAimationClipInfo& info : directionalAimationClips)
        if (info.direction == direction) Nod(origin, info.animationClip);
    Glow(origin);
}

void HintingPresentationPort::Nod(CellStack& target, const std::string& clip) {
    if (!target.HasTileStack()) return;
    noddingTileStack = ViewOf(*target.CurrentTileStack());
    if (const auto player = noddingTileStack->Get<AnimationPlayer>()) player->Play(clip);
}

void HintingPresentationPort::Glow(const CellStack& cellStack) {
    if (cellStack.HasTileStack() && !cellStack.CurrentTileStack()->IsDepleted())
        glowingTiles.push_back(ViewOf(cellStack.CurrentTileStack()->Top()));
}

void HintingPresentationPort::Stop() {
    StopRoutines();
    if (noddingTileStack)
        if (const auto player = noddingTileStack->Get<AnimationPlayer>()) player->Play(idlleAnimationClip);
    noddingTileStack = {};
    glowingTiles.clear();
}

void HintingPresentationPort::Describe(Fields& field) {
    Base::Describe(field);
    field("hintShowingDelay", hintShowingDelay);
    field("directionalAimationClips", directionalAimationClips);
    field("activationAnimationClip", activationAnimationClip);
    field("idlleAnimationClip", idlleAnimationClip);
}

void HintingPresentationPort::DirectionalAimationClipInfo::Describe(Fields& field) {
    field("animationClip", animationClip);
    field("direction", direction);
}
