#pragma once

#include "foundation/base/LanguageBasedValue.h"
#include "shell/framework/GameState.h"
#include "ui/TextAdapter.h"

namespace SeasonPass {

// Says that the season is over. The only way on is its button, which may also hand over rewards.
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
