#pragma once

#include <vector>

#include "board/engine/Events.h"
#include "foundation/base/Hears.h"

// Tells the server what the player owns after winning one of the levels that the server has named. Nothing depends on
// it, so a message that gets lost is not sent again.
class LevelReachedLoggingController : public virtual Living {
  public:
    LevelReachedLoggingController();

  private:
    void TryLoggingData(const LevelScoredEvent& levelScored);

    std::vector<int> levels;  // counted from 1
    Hears<LevelScoredEvent> scored{*this, &LevelReachedLoggingController::TryLoggingData};
};
