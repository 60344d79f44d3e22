#pragma once

#include "foundation/platform/Base.h"
#include "kit/Signal.h"
#include "runtime/interface/Image.h"
#include "ui/TextAdapter.h"

// The lives among the resource counters: how many there are, when the next one comes, and how long infinite lives last.
class LifeHudController : public Base {
  public:
    // While it is held, it keeps showing the same lives, so that it does not give a surprise away. Only the time until
    // the next one goes on.
    void SetHeld(bool isHeld);

    void Describe(Fields& field) override;

  protected:
    void OnEnabled() override;
    void Start() override;
    void OnDisabled() override;

  private:
    void OnLifeCountChanged(int count);
    void ShowCount(int count);
    void OnLifeTimerChanged(int seconds);
    void OnInfiniteLifeTimerChanged(int seconds);

    Ref<Node> fullLifeTextSceneNode;
    Ref<Image> infiniteLifeImage;
    Ref<TextAdapter> lifeCountText;
    Ref<TextAdapter> addLifeCounterText;
    Ref<TextAdapter> infiniteLifeRemainTime;
    Connection counts, timers, infiniteTimers;
};
