#include "ui/players/FxPresenter.h"

#include "kit/Type.h"
#include "kit/ValueType.h"
#include "shell/framework/GameManager.h"

const Named<FxPresenter, Base> namedFxPresenter("FxPresenter");
const Named<ClickSound, Base> namedClickSound("ClickSound");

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
