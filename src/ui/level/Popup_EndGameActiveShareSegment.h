#pragma once

#include "shell/framework/GameState.h"
#include "social/ShareSegment.h"
#include "ui/TextAdapter.h"

// Offers a reward for sharing the joy of a win after several losses.
class Popup_EndGameActiveShareSegment : public GameState {
  public:
    void Setup(int rewardCount, Delegate<> newOnShareButtonClick);
    void OnShareClick() { onShareButtonClick(); }

    void Describe(Fields& field) override;

  private:
    std::string description;  // a term
    Ref<TextAdapter> descriptionText;
    Delegate<> onShareButtonClick;
};
