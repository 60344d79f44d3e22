#include "ui/transitions/PopupTransitionAnimation.h"

#include "kit/Type.h"
#include "kit/ValueType.h"
#include "runtime/interface/Canvas.h"
#include "runtime/interface/Graphic.h"

const Named<PopupTransitionFadeAnimation, Base> namedPopupTransitionFadeAnimation(
    "Bundles.PopupTransitionEffects.Scripts.PopupTransition.Animations.PopupTransitionFadeAnimation");
const Named<PopupTransitionScaleAnimation, Base> namedPopupTransitionScaleAnimation(
    "Bundles.PopupTransitionEffects.Scripts.PopupTransition.Animations.PopupTransitionScaleAnimation");
const Named<PopupTransitionAnchoredMoveAnimation, Base> namedPopupTransitionAnchoredMoveAnimation(
    "Bundles.PopupTransitionEffects.Scripts.PopupTransition.Animations.PopupTransitionAnchoredMoveAnimation");
const Named<PopupTransitionLocalMoveAnimation, Base> namedPopupTransitionLocalMoveAnimation(
    "Bundles.PopupTransitionEffects.Scripts.PopupTransition.Animations.PopupTransitionLocalMoveAnimation");
const Named<PopupTransitionMoveAnimation, Base> namedPopupTransitionMoveAnimation(
    "Bundles.PopupTransitionEffects.Scripts.PopupTransition.Animations.PopupTransitionMoveAnimation");

template <class Value>
float PopupTransitionAnimationOf<Value>::Play(TransitionType transition, float delay) {
    const std::optional<Config>& config = transition == TransitionType::Open    ? openConfig
                                          : transition == TransitionType::Close ? closeConfig
                                                                                : customConfig;
    if (!config || config->transitionType != transition) return delay;
    parts.resize(targets.size());
    for (std::size_t i = 0; i < targets.size(); ++i) {
        if (!targets[i]) continue;
        Part& part = parts[i];
        part.move.Stop();
        const Value now = Get(*targets[i]);
        if (!part.isKnown || now != part.shown) part.rest = now;
        part.isKnown = true;

        if (config->shouldHandleWithoutAnimation) {
            Show(i, config->target);
        } else if (config->isFromToTarget || config->isFromToDefault) {
            part.from = config->start;
            part.to = config->isFromToTarget ? config->target : part.rest;
            Show(i, part.from);
            part.move = CountTo(0, 1, config->duration, {*this, [this, i](float progress) { Move(i, progress); }})
                            .SetDelay(delay)
                            .SetEase(config->easing);
            delay += config->duration;
        }
    }
    return delay;
}

template <class Value>
void PopupTransitionAnimationOf<Value>::Move(std::size_t index, float progress) {
    if (!targets[index]) return;
    const Part& part = parts[index];
    Show(index, progress == 1 ? part.to : Lerp(part.from, part.to, progress));
}

template <class Value>
void PopupTransitionAnimationOf<Value>::Show(std::size_t index, const Value& value) {
    Set(*targets[index], value);
    parts[index].shown = Get(*targets[index]);
}

template <class Value>
void PopupTransitionAnimationOf<Value>::Describe(Fields& field) {
    Base::Describe(field);
    field("targets", targets);
    field("openConfig", openConfig);
    field("closeConfig", closeConfig);
    field("customConfig", customConfig);
}

template <class Value>
void PopupTransitionAnimationOf<Value>::Config::Describe(Fields& field) {
    field("transitionType", transitionType);
    field("easing", easing);
    field("duration", duration);
    field("start", start, {.formerly = {"startAlpha", "startPosition", "startScale"}});
    field("target", target, {.formerly = {"targetAlpha", "targetPosition", "targetScale"}});
    field("isFromToDefault", isFromToDefault);
    field("isFromToTarget", isFromToTarget);
    field("shouldHandleWithoutAnimation", shouldHandleWithoutAnimation);
}

template class PopupTransitionAnimationOf<float>;
template class PopupTransitionAnimationOf<Vector3>;

float PopupTransitionFadeAnimation::Get(const Node& target) const {
    if (const Ptr<CanvasGroup> group = target.Get<CanvasGroup>()) return group->Alpha();
    return target.Get<Graphic>()->Alpha();
}

void PopupTransitionFadeAnimation::Set(Node& target, const float& alpha) const {
    if (const Ptr<CanvasGroup> group = target.Get<CanvasGroup>())
        group->SetAlpha(alpha);
    else
        target.Get<Graphic>()->SetAlpha(alpha);
}
