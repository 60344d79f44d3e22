/*
 * Looks up the cover of each effect in that effect's settings when the effect is made, and loads
 * and places it when the transition starts. From then on the placed controller holds both
 * callbacks and runs by itself, so the effect may be a temporary.
 */
#include "ui/transitions/TransitionEffect.h"

#include "foundation/base/Authored.h"
#include "kit/Type.h"
#include "kit/ValueType.h"
#include "runtime/scene/Scenes.h"

namespace {

// Each effect has settings of its own, which are found by their type.
template <class Effect>
struct TransitionEffectSettings {
    void Describe(Fields& field) {
        field("darkTransitionEffectControllerResourceAsset", darkTransitionEffectControllerResourceAsset);
    }

    ResourceSceneNodeAsset darkTransitionEffectControllerResourceAsset;
};

// The template makes a separate settings type for each effect, so the two can name different
// covers under the same field name. Each type needs its own registration here.
const Named<SettingsConfigurer<TransitionEffectSettings<DarkInTransitionEffect>>, AuthoredConfiguration> namedDarkIn(
    "Zoror3.TransitionEffect.Data.DarkInTransitionEffectConfigurer");
const Named<SettingsConfigurer<TransitionEffectSettings<CloudTransitionEffect>>, AuthoredConfiguration> namedCloud(
    "Zoror3.TransitionEffect.Data.CloudTransitionEffectConfigurer");

template <class Effect>
ResourceSceneNodeAsset CoverOf() {
    return Authored<TransitionEffectSettings<Effect>>().darkTransitionEffectControllerResourceAsset;
}

}  // namespace

// The cover is placed in the scene that is current at the start of the transition.
void BaseTransitionEffect::StartTransitionEffect(Delegate<> onFadeInFinished, Delegate<> onFadeOutFinished) {
    cover.Load()
        ->Place<BaseTransitionEffectController>(Scenes::Current())
        ->StartTransition(std::move(onFadeInFinished), std::move(onFadeOutFinished));
}

DarkInTransitionEffect::DarkInTransitionEffect() : BaseTransitionEffect(CoverOf<DarkInTransitionEffect>()) {}

CloudTransitionEffect::CloudTransitionEffect() : BaseTransitionEffect(CoverOf<CloudTransitionEffect>()) {}
