#include "ui/popups/Popup_FetchableWrapper.h"

#include "kit/Type.h"

const Named<Popup_FetchableWrapper, GameState> named("Popup_FetchableWrapper");
