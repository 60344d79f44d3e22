#pragma once

#include "foundation/base/Task.h"

// Lets the player choose a language at the first start of the game, beginning with the device's own. It waits until the
// player has chosen.
class LanguageSelectionTask : public BasicTask {
  public:
    explicit LanguageSelectionTask(bool isFirstOpen) : isFirstOpen(isFirstOpen) {}

  protected:
    void InternalExecute(Delegate<> onComplete, Delegate<> onAbort) override;

  private:
    bool isFirstOpen;
};
