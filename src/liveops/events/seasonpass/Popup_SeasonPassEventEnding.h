#pragma once

#include "foundation/base/LanguageBasedValue.h"
#include "shell/framework/GameState.h"
#include "ui/TextAdapter.h"

namespace SeasonPass {

// Says that the season is over. There is no other way on than its one button, which may hand over rewards.
class Popup_SeasonPassEventEnding : public GameState {
  public:
    void Setup(bool shouldShowGetRewardsButton, const LanguageBasedString& seasonTitle, Delegate<> newOnConfirmClicked);
    void OnConfirmClick();
    void Back() override {}

    void Describe(Fields& field) override;

  private:
    Ref<TextAdapter> titleText;
    Ref<Node> confirmButton;
    Ref<Node> confirmAndGetRewardsButton;
    Delegate<> onConfirmClicked;
};

}  // namespace SeasonPass
