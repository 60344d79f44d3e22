/*
 * Keeps a view in step with the piece that it shows. Show binds the piece, listens to its state
 * and draws it. After that a signal, or a hit that the piece survives, leads to Refresh, which
 * fills in the template's patterns from the model and lays the details on top. Show has to come
 * before Refresh, Turn and PlayHit, because they may read the piece, and Forget ends the bond.
 */
#include "board/view/PiecePresenter.h"

#include <algorithm>

#include "board/view/BoardBursts.h"
#include "board/view/PieceDetail.h"
#include "board/view/PieceState.h"
#include "board/view/screen/GameplaySoundManager.h"
#include "kit/Random.h"
#include "kit/ValueType.h"

namespace {
// An earlier clip may have shrunk the piece to nothing.
bool HasVanished(const Node& node) { return std::min(node.Scale().x, node.Scale().y) < 0.01f; }
}  // namespace

void PiecePresenter::Show(BasicEntity& newPiece) {
    piece = newPiece;
    newPiece.AddComponent(*this);
    changes = ListenToState(newPiece, {*this, &PiecePresenter::Refresh});
    if (rig) rig->Rest();
    Refresh();
    if (rig && !idleAnimation.empty()) {
        rig->Play(idleAnimation, {.loop = true});
        rig->SetTime(float(Random::Shared().Unit()) * rig->LengthOf(idleAnimation));  // not all in step
    }
}

// The connections go first, as Refresh must not be called by a signal once there is no piece.
void PiecePresenter::Forget() {
    changes = {};
    piece = nullptr;
}

void PiecePresenter::Refresh() {
    if (image && !drawing.empty()) {
        // A direction set by Turn is put in before FillIn sees the pattern. FillIn would throw for
        // {direction} if the model has none.
        image->SetSprite(FillIn(direction.empty() ? drawing : Replaced(drawing, "{direction}", direction), *piece));
        if (!keepsSize) image->SetNativeSize();
    }
    // A template may only set this text for kinds that have a {number}, since FillIn throws for
    // the others.
    if (numberText) numberText->SetText(FillIn("{number}", *piece));
    ShowDetails();
}

void PiecePresenter::Turn(Direction newDirection) {
    direction = LowerNameOf(newDirection);
    Refresh();
}

std::vector<PieceDetail> PiecePresenter::Details() const { return {}; }

void PiecePresenter::ShowDetails() {
    const std::vector<PieceDetail> shown = Details();
    // Nodes are only added and never removed. When four details shrink to two, the last two nodes
    // are hidden, and they are used again when the number grows.
    while (details.size() < shown.size()) {
        Node& node = GetNode().AddChild("detail");
        node.SetIndex(details.size());  // below the children from the template
        node.AddScript<Image>().SetTouchable(false);
        details.emplace_back(node);
    }
    for (std::size_t i = 0; i < details.size(); ++i) {
        Node& node = *details[i];
        node.SetActive(i < shown.size());
        if (i >= shown.size()) continue;
        const PieceDetail& detail = shown[i];
        node.SetPosition(detail.place);
        node.SetAngle(detail.angle);
        node.SetScale(detail.scale);
        Image& picture = *node.Get<Image>();
        picture.SetSprite(detail.drawing);
        // A size of zero counts as left out, so the picture takes the size of its drawing.
        detail.size == Vector2() ? picture.SetNativeSize() : node.SetSize(detail.size);
    }
}

void PiecePresenter::Play(std::string_view clip, Delegate<> onCompleted) {
    if (rig && !clip.empty())
        rig->Play(clip, {}, std::move(onCompleted));
    else
        onCompleted();
}

void PiecePresenter::PlayHit(bool isGone, Delegate<> onCompleted) {
    // A piece that can't be seen any more skips the clip, the burst and the sound, but still
    // completes.
    if (isGone && HasVanished(GetNode())) return onCompleted();
    // A surviving piece shows its new state before the clip starts. A piece that is gone keeps its
    // last look while it pops.
    if (!isGone) Refresh();
    ShowHitEffects();
    const std::string& clip = isGone ? popAnimation : hitAnimation;
    if (rig && !clip.empty())
        rig->Play(clip, {.fade = 0.05f}, std::move(onCompleted));  // blends over from its current pose
    else
        onCompleted();
    // Queued behind the hit clip, so it doesn't cut it off.
    if (!isGone) GoOnIdling();
}

void PiecePresenter::ShowHitEffects() {
    if (!burst.empty()) ServiceLocator::Find<BoardBursts>().Play(FillIn(burst, *piece), GetNode().WorldPosition());
    PlayHitSound();
}

void PiecePresenter::PlayHitSound() {
    // Without a registered sound manager the hit is simply silent.
    if (!sound.empty() && ServiceLocator::Has<GameplaySoundManager>())
        ServiceLocator::Find<GameplaySoundManager>().PlayHitSound(sound);
}

void PiecePresenter::GoOnIdling() {
    if (rig && !idleAnimation.empty())
        rig->Queue(idleAnimation, idleStartDelayRange.GetRandomInRange(Random::Shared()), {.loop = true});
}

void PiecePresenter::Describe(Fields& field) {
    Base::Describe(field);
    field("drawing", drawing);
    field("direction", direction);
    field("peeksOut", peeksOut);
    field("keepsSize", keepsSize);
    field("idleAnimation", idleAnimation);
    field("idleStartDelayRange", idleStartDelayRange);
    field("hitAnimation", hitAnimation);
    field("popAnimation", popAnimation);
    field("burst", burst);
    field("sound", sound);
    field("image", image, {.optional = true});
    field("numberText", numberText, {.optional = true});
    field("rig", rig, {.optional = true});
}
