#pragma once

#include "foundation/base/LanguageBasedValue.h"
#include "shell/framework/GameState.h"
#include "ui/TextAdapter.h"

namespace SeasonPass {

// Introduces the season, and leads to its lobby. The popup stays open until the lobby has covered it.
class Popup_SeasonPassIntro : public GameState {
  public:
    void Setup(const LanguageBasedString& title, Delegate<> newOnPlayButtonClick);
    void OnPlayClick() { onPlayButtonClick(); }
    void Back() override {}

    void Describe(Fields& field) override;

  private:
    Ref<TextAdapter> titleText;
    Delegate<> onPlayButtonClick;
};

}  // namespace SeasonPass
