/*
 * Plays an error message as one routine whose steps wait for each other: it fades in, rises, fades
 * out and then destroys its own node.
 */
#include "clan/screens/ClanAnimatedErrorText.h"

#include "kit/ValueType.h"
#include "runtime/interface/Canvas.h"
#include "runtime/motion/Tween.h"

namespace Clan {

const Named<ClanAnimatedErrorText, Base> named("ClanAnimatedErrorText");

Routine ClanAnimatedErrorText::Play() {
    constexpr float FADE_DURATION = 0.5f, MOVE_DURATION = 0.5f, MOVE_DISTANCE = 30;  // seconds and units
    CanvasGroup& group = *GetNode().Get<CanvasGroup>();
    group.SetAlpha(0);
    co_await FadeTo(group, 1, FADE_DURATION).SetEase(Ease::Linear).Ended();
    // Relative, so the text rises 30 units from wherever it was placed. The three steps take 0.5
    // seconds each, 1.5 in all.
    co_await MoveTo(GetNode(), {0, MOVE_DISTANCE}, MOVE_DURATION).SetRelative().SetEase(Ease::Linear).Ended();
    co_await FadeTo(group, 0, FADE_DURATION).SetEase(Ease::Linear).Ended();
    GetNode().Destroy();
}

void ClanAnimatedErrorText::Describe(Fields& field) {
    Base::Describe(field);
    field("text", text);
}

}  // namespace Clan
