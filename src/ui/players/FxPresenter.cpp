#include "foundation/platform/Base.h"
#include "kit/Type.h"
#include "kit/ValueType.h"
#include "runtime/interface/Control.h"
#include "runtime/sound/SoundSource.h"
#include "shell/framework/GameManager.h"

namespace {

// The click that buttons and the back key share.
class FxPresenter : public Base {
  public:
    // Plays on the FxPresenter of the game scene. Without one it is silent.
    static void PlayClickAudio();

    void Describe(Fields& field) override;

  protected:
    void OnCreated() override { current = *this; }
    void Start() override;

  private:
    static inline Ref<FxPresenter> current;
    Ref<SoundSource> clickAudioSource;
};

// Makes its button click. The template parts for buttons contain one, so no code has to think of it.
class ClickSound : public Base {
  public:
    void Describe(Fields& field) override;

  protected:
    void Start() override;

  private:
    Ref<Button> button;
};

const Named<FxPresenter, Base> namedFxPresenter("FxPresenter");
const Named<ClickSound, Base> namedClickSound("ClickSound");

}  // namespace

void FxPresenter::PlayClickAudio() {
    if (current) current->clickAudioSource->Play();
}

void FxPresenter::Start() {
    if (const Ptr<GameManager> manager = GameManager::Instance())
        manager->OnBackButton.Add({*this, [](Ptr<GameState>) { PlayClickAudio(); }});
}

void FxPresenter::Describe(Fields& field) {
    Base::Describe(field);
    field("clickAudioSource", clickAudioSource);
}

void ClickSound::Start() {
    button->Clicked.Add({*this, [] { FxPresenter::PlayClickAudio(); }});
}

void ClickSound::Describe(Fields& field) {
    Base::Describe(field);
    field("button", button);
}
