#pragma once

#include "foundation/platform/Base.h"
#include "runtime/interface/Control.h"
#include "runtime/sound/SoundSource.h"

// The click that buttons and the back key share.
class FxPresenter : public Base {
  public:
    // On the one that the game scene has; silent without it.
    static void PlayClickAudio();

    void Describe(Fields& field) override;

  protected:
    void OnCreated() override { current = *this; }
    void Start() override;

  private:
    static inline Ref<FxPresenter> current;
    Ref<SoundSource> clickAudioSource;
};

// Lets its button click. The parts of which templates make their buttons have one, so no code has to think of it.
class ClickSound : public Base {
  public:
    void Describe(Fields& field) override;

  protected:
    void Start() override;

  private:
    Ref<Button> button;
};
