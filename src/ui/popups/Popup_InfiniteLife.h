#pragma once

#include "kit/Delegate.h"
#include "shell/framework/GameState.h"
#include "ui/TextAdapter.h"

// Shows how long lives stay infinite, and closes itself when that is over.
class Popup_InfiniteLife : public GameState {
  public:
    void Setup(Delegate<> newOnCloseCallback);
    void Back() override;

    ScreenPlace ReportedAs() const override { return {.inShop = "LifePopup_Default_"}; }
    void Describe(Fields& field) override;

  private:
    Routine ShowTime();

    Ref<TextAdapter> timerText;
    Delegate<> onCloseCallback;
};
