#pragma once

#include "foundation/base/Task.h"

// Lets the player choose the language at the first start of the game, beginning with the device's own. It waits as long
// as that takes.
class LanguageSelectionTask : public BasicTask {
  public:
    explicit LanguageSelectionTask(bool isFirstOpen) : isFirstOpen(isFirstOpen) {}

  protected:
    void InternalExecute(Delegate<> onComplete, Delegate<> onAbort) override;

  private:
    bool isFirstOpen;
};
