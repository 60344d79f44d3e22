#pragma once

#include <string_view>

#include "foundation/base/Completion.h"
#include "shell/framework/GameState.h"
#include "shell/framework/LocalText.h"

// Keeps the player waiting until it is closed.
class Popup_WaitBox : public GameState {
  public:
    void Setup(std::string_view message);
    void Back() override {}

    void Describe(Fields& field) override;

  private:
    Ref<LocalText> messageText;
};

// Shows a wait box while something takes time. There is only one box, however often waiting begins, and it closes when
// this controller is destroyed.
class WaitingScreenController {
  public:
    void BegingWaiting();
    void CloseWaiting();

  private:
    Ref<Popup_WaitBox> popup_WaitBox;
    Completion close;
};
