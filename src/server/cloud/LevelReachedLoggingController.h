#pragma once

#include <vector>

#include "board/engine/Events.h"
#include "foundation/base/Hears.h"

// Tells the server what the player owns after winning one of the levels that it has named. Nothing depends on it, so
// that what does not arrive is not sent again.
class LevelReachedLoggingController : public virtual Living {
  public:
    LevelReachedLoggingController();

  private:
    void TryLoggingData(const LevelScoredEvent& levelScored);

    std::vector<int> levels;  // the first one is 1
    Hears<LevelScoredEvent> scored{*this, &LevelReachedLoggingController::TryLoggingData};
};
