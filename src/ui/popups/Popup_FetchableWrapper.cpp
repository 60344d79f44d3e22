#include "ui/popups/Popup_FetchableWrapper.h"

#include "kit/Type.h"

const Named<Popup_FetchableWrapper, GameState> named("Popup_FetchableWrapper");

void Popup_FetchableWrapper::Open(const Template& loaded) {
    Close();
    if (!open(loaded)) onFailed();
}

void Popup_FetchableWrapper::Fail() {
    Close();
    onFailed();
}
