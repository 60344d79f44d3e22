#pragma once

#include "kit/Delegate.h"

// Two callbacks, of which only one is called, and only once: the end that is reported first decides.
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
