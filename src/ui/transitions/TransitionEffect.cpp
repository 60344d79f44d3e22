#include "ui/transitions/TransitionEffect.h"

#include "kit/Type.h"
#include "kit/ValueType.h"
#include "runtime/scene/Scenes.h"

const Named<DarkInTransitionEffectConfigurer, AuthoredConfiguration> namedDarkInTransitionEffectConfigurer(
    "Zoror3.TransitionEffect.Data.DarkInTransitionEffectConfigurer");
const Named<CloudTransitionEffectConfigurer, AuthoredConfiguration> namedCloudTransitionEffectConfigurer(
    "Zoror3.TransitionEffect.Data.CloudTransitionEffectConfigurer");

void BaseTransitionEffect::InstantiateTransitionEffectController(const ResourceSceneNodeAsset& controller) {
    if (const Ptr<const Template> cover = controller.Load())
        transitionEffectController = cover->Place<BaseTransitionEffectController>(Scenes::Current()).Get();
}

void BaseTransitionEffect::StartTransitionEffect(Delegate<> onFadeInFinished, Delegate<> onFadeOutFinished) {
    transitionEffectController->StartTransition(std::move(onFadeInFinished), std::move(onFadeOutFinished));
}

template <class T>
void BaseTransitionEffectConfigurer<T>::Describe(Fields& field) {
    field("darkTransitionEffectControllerResourceAsset", darkTransitionEffectControllerResourceAsset);
}

template class BaseTransitionEffectConfigurer<DarkInTransitionEffect>;
template class BaseTransitionEffectConfigurer<CloudTransitionEffect>;
