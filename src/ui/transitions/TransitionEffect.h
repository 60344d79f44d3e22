#pragma once

#include "foundation/base/AuthoredConfiguration.h"
#include "foundation/platform/ResourceAssets.h"
#include "kit/Delegate.h"
#include "ui/transitions/TransitionEffectController.h"

// Covers the screen while the game goes from one place to another. One is made for each switch:
//
//     DarkInTransitionEffect().StartTransitionEffect({*this, &Game::SwitchScreens}, {*this, &Game::TellArrival});
class TransitionEffect {
  public:
    virtual ~TransitionEffect() = default;
    // The first call comes when nothing can be seen any more, the second when all can be seen again.
    virtual void StartTransitionEffect(Delegate<> onFadeInFinished, Delegate<> onFadeOutFinished) = 0;
};

// Has a cover, which its configuration names and which destroys itself in the end.
class BaseTransitionEffect : public TransitionEffect {
  public:
    void InstantiateTransitionEffectController(const ResourceSceneNodeAsset& controller);
    void StartTransitionEffect(Delegate<> onFadeInFinished, Delegate<> onFadeOutFinished) override;

  private:
    Ref<BaseTransitionEffectController> transitionEffectController;
};

class DarkInTransitionEffect : public BaseTransitionEffect {
  public:
    DarkInTransitionEffect() { ServiceLocator::Find<ConfigurationManager>().Configure(*this); }
};

class CloudTransitionEffect : public BaseTransitionEffect {
  public:
    CloudTransitionEffect() { ServiceLocator::Find<ConfigurationManager>().Configure(*this); }
};

// Covers nothing: the first call comes at once, the second never.
class EmptyTransitionEffect : public TransitionEffect {
  public:
    void StartTransitionEffect(Delegate<> onFadeInFinished, Delegate<>) override { onFadeInFinished(); }
};

template <class T>
class BaseTransitionEffectConfigurer : public AuthoredConfigurer<T> {
  public:
    void Describe(Fields& field) override;
    void Configure(T& effect) override {
        effect.InstantiateTransitionEffectController(darkTransitionEffectControllerResourceAsset);
    }

  private:
    ResourceSceneNodeAsset darkTransitionEffectControllerResourceAsset;
};
using DarkInTransitionEffectConfigurer = BaseTransitionEffectConfigurer<DarkInTransitionEffect>;
using CloudTransitionEffectConfigurer = BaseTransitionEffectConfigurer<CloudTransitionEffect>;
