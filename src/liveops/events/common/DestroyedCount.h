#pragma once

#include "board/engine/Events.h"
#include "foundation/base/Hears.h"
#include "kit/Question.h"

// Adds up the worth of the pieces that are destroyed in a level until it ends. Pieces that burst after the win do not
// count.
//
//     DestroyedCount beads{{*this, [](const Tile& tile) { return bool(As<ColoredBead>(tile)); }}};
class DestroyedCount : public Living {
  public:
    explicit DestroyedCount(Question<int, const Tile&> worth) : worth(std::move(worth)) {}

    int Get() const { return count; }  // in the running level, or in the last one

  private:
    class System;
    void OnLevelStarted(const LevelStartedEvent& started);

    const Question<int, const Tile&> worth;
    int count = 0;
    Hears<LevelStartedEvent> levelStarted{*this, &DestroyedCount::OnLevelStarted};
};
