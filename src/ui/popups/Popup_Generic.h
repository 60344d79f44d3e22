#pragma once

#include <string_view>

#include "kit/Delegate.h"
#include "shell/framework/GameState.h"
#include "shell/framework/LocalText.h"

// A message with one button. If the back key does not close it, the button does not either: the code that opened the
// popup must close it.
class Popup_Generic : public GameState {
  public:
    void Setup(std::string_view message, std::string_view button, Delegate<> buttonClicked, bool backIsAvailable);

    void OnButtonClick();
    void Back() override;

    void Describe(Fields& field) override;

  private:
    Ref<LocalText> messageText;
    Ref<LocalText> buttonText;
    Delegate<> buttonCallback;
    bool isBackAvailable = false;
};
