#include "board/view/PiecePresenter.h"

#include "board/view/BoardBursts.h"
#include "board/view/PieceState.h"
#include "kit/ValueType.h"
#include "ui/players/GameplaySounds.h"

void PiecePresenter::Show(BasicEntity& newPiece) {
    piece = newPiece;
    newPiece.AddComponent(*this);
    change = ListenToState(newPiece, {*this, &PiecePresenter::Refresh});
    if (rig) rig->Rest();
    Refresh();
    if (!idleAnimation.empty()) Play(idleAnimation, {}, true);
}

void PiecePresenter::Forget() {
    change = {};
    piece = nullptr;
}

void PiecePresenter::Refresh() {
    if (image && !drawing.empty()) {
        image->SetSprite(FillIn(drawing, *piece));
        if (!keepsSize) image->SetNativeSize();
    }
    if (numberText) numberText->SetText(FillIn("{number}", *piece));
}

void PiecePresenter::Play(std::string_view clip, Delegate<> onCompleted, bool loop) {
    if (rig && !clip.empty())
        rig->Play(clip, {.loop = loop}, std::move(onCompleted));
    else
        onCompleted();
}

void PiecePresenter::PlayHit(bool isGone, Delegate<> onCompleted) {
    if (!isGone) Refresh();
    if (!burst.empty()) ServiceLocator::Find<BoardBursts>().Play(FillIn(burst, *piece), GetNode().WorldPosition());
    if (!sound.empty() && ServiceLocator::Has<GameplaySounds>())
        ServiceLocator::Find<GameplaySounds>().TryPlay(sound, false, 1);
    Play(isGone ? popAnimation : hitAnimation, std::move(onCompleted));
}

void PiecePresenter::Describe(Fields& field) {
    Base::Describe(field);
    field("drawing", drawing);
    field("keepsSize", keepsSize);
    field("idleAnimation", idleAnimation);
    field("hitAnimation", hitAnimation);
    field("popAnimation", popAnimation);
    field("burst", burst);
    field("sound", sound);
    field("image", image, {.optional = true});
    field("numberText", numberText, {.optional = true});
    field("rig", rig, {.optional = true});
}
