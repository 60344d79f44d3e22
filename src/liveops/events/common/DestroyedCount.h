#pragma once

#include <functional>

#include "board/engine/Events.h"
#include "foundation/base/Hears.h"

// Adds up what the pieces that a level destroys are worth, until its end: what bursts after the win does not count.
//
//     DestroyedCount beads{[](const Tile& tile) { return bool(As<ColoredBead>(tile)); }};
class DestroyedCount : public Living {
  public:
    explicit DestroyedCount(std::function<int(const Tile& destroyed)> worth) : worth(std::move(worth)) {}

    int Get() const { return count; }  // in the running level, or in the last one

  private:
    class System;
    void OnLevelStarted(const LevelStartedEvent& started);

    const std::function<int(const Tile& destroyed)> worth;
    int count = 0;
    Hears<LevelStartedEvent> levelStarted{*this, &DestroyedCount::OnLevelStarted};
};
