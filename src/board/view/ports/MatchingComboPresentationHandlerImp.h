/*
 * Declares the handler through which the matching logic makes its combos heard.
 */
#pragma once

#include "board/engine/MatchingComboSystem.h"
#include "board/view/screen/PresentationController.h"

class MatchingComboPresentationHandlerImp : public Base, public MatchingComboPresentationHandler {
  public:
    void HandleCombo(int comboCount) override;
};
