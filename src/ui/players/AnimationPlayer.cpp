#include "ui/players/AnimationPlayer.h"

#include "kit/Type.h"
#include "kit/ValueType.h"

const Named<AnimationPlayer, Base> namedAnimationPlayer("Zoror3.Presentation.AnimationPlayer");
const Named<EffectPlayer, Base> namedEffectPlayer("EffectPlayer");

void AnimationPlayer::Play(std::string_view name, Delegate<> onCompleted) {
    animationComp->Play(name, {}, std::move(onCompleted));
}

void AnimationPlayer::Stop() { animationComp->Clear(); }

void AnimationPlayer::Describe(Fields& field) {
    Base::Describe(field);
    field("animationName", animationName);
    field("animationComp", animationComp);
    field.Call("PlayClip", &AnimationPlayer::PlayClip);
}

void EffectPlayer::Start() { StartRoutine(Run()); }

Routine EffectPlayer::Run() {
    const std::vector<Ref<Particles>> particles = GetNode().FindAll<Particles>();
    const std::vector<Ref<Rig>> rigs = GetNode().FindAll<Rig>();
    while (true) {
        for (const Ref<Particles>& effect : particles)
            if (effect) effect->Play();
        for (const Ref<Rig>& rig : rigs)
            if (rig) rig->Play(animationName);
        co_await Seconds(duration);
    }
}

void EffectPlayer::Describe(Fields& field) {
    Base::Describe(field);
    field("duration", duration);
    field("animationName", animationName);
}
