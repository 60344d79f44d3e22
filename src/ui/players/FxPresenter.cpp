#include "ui/players/FxPresenter.h"

#include "kit/ValueType.h"

void FxPresenter::PlayClickAudio() {
    if (current) current->clickAudioSource->Play();
}

void FxPresenter::Describe(Fields& field) {
    Base::Describe(field);
    field("clickAudioSource", clickAudioSource);
}
