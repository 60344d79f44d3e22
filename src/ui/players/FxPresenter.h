#pragma once

#include "foundation/platform/Base.h"
#include "runtime/sound/SoundSource.h"

// The click that all buttons of popups share.
class FxPresenter : public Base {
  public:
    // On the one that the game scene has; silent without it.
    static void PlayClickAudio();

    void Describe(Fields& field) override;

  protected:
    void OnCreated() override { current = *this; }

  private:
    static inline Ref<FxPresenter> current;
    Ref<SoundSource> clickAudioSource;
};
