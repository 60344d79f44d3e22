#pragma once

#include "foundation/platform/ResourceAssets.h"
#include "kit/Delegate.h"
#include "ui/transitions/TransitionEffectController.h"

// Covers the screen while the game goes from one place to another. One is made for each switch:
//
//     DarkInTransitionEffect().StartTransitionEffect({*this, &Game::SwitchScreens}, {*this, &Game::TellArrival});
class TransitionEffect {
  public:
    virtual ~TransitionEffect() = default;
    // `onFadeInFinished` is called when the screen is covered, and `onFadeOutFinished` when it can be seen again.
    virtual void StartTransitionEffect(Delegate<> onFadeInFinished, Delegate<> onFadeOutFinished) = 0;
};

// A transition with a cover, which its settings name. The cover destroys itself in the end.
class BaseTransitionEffect : public TransitionEffect {
  public:
    void StartTransitionEffect(Delegate<> onFadeInFinished, Delegate<> onFadeOutFinished) override;

  protected:
    explicit BaseTransitionEffect(ResourceSceneNodeAsset cover) : cover(std::move(cover)) {}

  private:
    const ResourceSceneNodeAsset cover;  // placed when the transition starts, as it may never do so
};

class DarkInTransitionEffect : public BaseTransitionEffect {
  public:
    DarkInTransitionEffect();
};

class CloudTransitionEffect : public BaseTransitionEffect {
  public:
    CloudTransitionEffect();
};

// Covers nothing. It calls `onFadeInFinished` at once, and `onFadeOutFinished` never.
class EmptyTransitionEffect : public TransitionEffect {
  public:
    void StartTransitionEffect(Delegate<> onFadeInFinished, Delegate<>) override { onFadeInFinished(); }
};
