#include "ui/players/FxPresenter.h"

#include "kit/Type.h"
#include "kit/ValueType.h"

const Named<FxPresenter, Base> named("FxPresenter");

void FxPresenter::PlayClickAudio() {
    if (current) current->clickAudioSource->Play();
}

void FxPresenter::Describe(Fields& field) {
    Base::Describe(field);
    field("clickAudioSource", clickAudioSource);
}
