#include "ui/popups/Popup_Credits.h"

#include "kit/Type.h"

const Named<Popup_Credits, GameState> named("Zoror3.Popup_Credits");
