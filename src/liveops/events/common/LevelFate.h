#pragma once

#include "board/engine/Events.h"
#include "foundation/base/Hears.h"

// What becomes of the level that is played, for those who count wins or have something at stake. A level at which the
// player only looked has no fate.
class LevelFate : public Living {
  public:
    struct Told {
        Delegate<> begun = {};    // with the first move, or with the win of who needs none
        Delegate<> won = {};      // when the goals are reached; no win popup is open yet
        Delegate<> givenUp = {};  // left, begun anew, or lost for good
    };
    explicit LevelFate(Told told) : told(std::move(told)) {}

  private:
    enum class Level { None, LookedAt, UnderWay };

    void OnLevelStarted() { level = Level::LookedAt; }
    void OnFirstMove();
    void OnLevelEnded(const LevelEndedEvent& ended);
    void OnLeft();

    const Told told;
    Level level = Level::None;
    Hears<LevelStartedEvent> levelStarted{*this, &LevelFate::OnLevelStarted};
    Hears<LevelStartResourceConsumingEvent> firstMove{*this, &LevelFate::OnFirstMove};
    Hears<LevelEndedEvent> levelEnded{*this, &LevelFate::OnLevelEnded};
    Hears<LevelGaveUpEvent> gaveUp{*this, &LevelFate::OnLeft};
    Hears<LevelRetriedEvent> retried{*this, &LevelFate::OnLeft};
    Hears<LevelAbortedEvent> aborted{*this, &LevelFate::OnLeft};
};
