#pragma once

#include "board/engine/Events.h"
#include "foundation/base/Hears.h"
#include "kit/Question.h"

// Adds up what the pieces that a level destroys are worth, until its end: what bursts after the win does not count.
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
