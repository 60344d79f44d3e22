#pragma once

#include "kit/Delegate.h"

// Two callbacks of which one is called, once: whichever end is reported first.
class CallBackSession {
  public:
    CallBackSession(Delegate<> onSuccess, Delegate<> onFailure)
        : onSuccess(std::move(onSuccess)), onFailure(std::move(onFailure)) {}

    void TryFinishAsSuccess() {
        if (!std::exchange(isFinished, true)) onSuccess();
    }
    void TryFinishAsFailure() {
        if (!std::exchange(isFinished, true)) onFailure();
    }

  private:
    Delegate<> onSuccess;
    Delegate<> onFailure;
    bool isFinished = false;
};
