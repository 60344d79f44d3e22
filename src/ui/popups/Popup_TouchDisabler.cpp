/*
 * Gives the popup its name; the class needs no other code.
 */
#include "ui/popups/Popup_TouchDisabler.h"

#include "kit/Type.h"

const Named<Popup_TouchDisabler, GameState> named("Popup_TouchDisabler");
