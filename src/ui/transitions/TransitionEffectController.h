#pragma once

#include "foundation/platform/Base.h"
#include "kit/Delegate.h"
#include "runtime/interface/Graphic.h"
#include "runtime/motion/Rig.h"

// The cover of the screen in a transition. It closes, reports that, opens again at once, reports that, too, and
// destroys itself.
class BaseTransitionEffectController : public Base {
  public:
    void StartTransition(Delegate<> fadeInFinished, Delegate<> fadeOutFinished);

  protected:
    virtual void FadeIn() = 0;
    virtual void FadeOut() = 0;
    void OnFadeInFinish();
    void OnFadeOutFinish();

    void Update() override;

  private:
    bool isClosing = false;
    Delegate<> onFadeInFinished;
    Delegate<> onFadeOutFinished;
};

class DarkInTransitionEffectController : public BaseTransitionEffectController {
  public:
    void Describe(Fields& field) override;

  protected:
    void FadeIn() override;
    void FadeOut() override;

  private:
    Ref<Graphic> darkImageSceneNode;  // inactive until it starts
    float fadeInDuration = 0.35f;
    float fadeOutDuration = 0.45f;
};

class CloudTransitionEffectController : public BaseTransitionEffectController {
  public:
    void Describe(Fields& field) override;

  protected:
    void FadeIn() override;
    void FadeOut() override;

  private:
    Ref<Rig> cloudsRigbone;  // the sky behind the clouds is one of its parts
    std::string cloudsInRigboneClip = "in";
    std::string cloudsOutRigboneClip = "out";
};
