/*
 * Animates a node between its initial size and one that is larger by targetOffset, starting at the
 * larger.
 */
#include "ui/mainmenu/ExpandEffectPlayer.h"

#include "kit/ValueType.h"

const Named<ExpandEffectPlayer, Base> named("ExpandEffectPlayer");

void ExpandEffectPlayer::OnCreated() {
    initialSizeDelta = GetNode().SizeDelta();
    GetNode().SetSizeDelta(initialSizeDelta + Vector2{targetOffset, targetOffset});
}

void ExpandEffectPlayer::ResizeBy(float offset) {
    inProgressEffect.Stop();
    // Measured from the present size, so an interrupted effect turns round without a jump: from
    // 120 back to 140 the way is 20.
    const Vector2 from = GetNode().SizeDelta(), way = initialSizeDelta + Vector2{offset, offset} - from;
    const auto resize = [this, from, way](float done) { GetNode().SetSizeDelta(from + way * done); };
    inProgressEffect = CountTo(0, 1, duration, {*this, resize});
}

void ExpandEffectPlayer::Describe(Fields& field) {
    Base::Describe(field);
    field("targetOffset", targetOffset);
    field("duration", duration);
}
