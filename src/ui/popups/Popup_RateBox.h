#pragma once

#include <vector>

#include "kit/Delegate.h"
#include "runtime/interface/Control.h"
#include "runtime/interface/Image.h"
#include "shell/framework/GameState.h"

// Asks for one to five stars.
class Popup_RateBox : public GameState {
  public:
    // Calls back with whether the player has confirmed, and the last star that he touched, counted from 0.
    void Setup(Delegate<bool, int> newOnConfirmClick);

    void OnStarClick(int newRateValue);
    void OnConfirmClick(bool confirm);
    void Back() override { OnConfirmClick(false); }

    void Describe(Fields& field) override;

  protected:
    void Start() override;

  private:
    std::vector<Ref<Image>> starSceneNodes;  // the golden ones, over those that can be touched
    Ref<Button> confirmButton;
    int rateValue = 1;
    Delegate<bool, int> onConfirmClick;
};
