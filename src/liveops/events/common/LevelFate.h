#pragma once

#include "board/engine/Events.h"
#include "foundation/base/Hears.h"

// Reports how a level turns out, for code that counts wins or has something at stake. A level that the player only
// looked at is not reported.
class LevelFate : public Living {
  public:
    struct Callbacks {
        Delegate<> begun = {};    // at the first move, or just before `won` if the level needed no move
        Delegate<> won = {};      // when the goals are reached, before the win popup opens
        Delegate<> givenUp = {};  // left, restarted, or lost for good
    };
    explicit LevelFate(Callbacks callbacks) : callbacks(std::move(callbacks)) {}

  private:
    enum class Level { None, LookedAt, UnderWay };

    void OnLevelStarted() { level = Level::LookedAt; }
    void OnFirstMove();
    void OnLevelEnded(const LevelEndedEvent& ended);
    void OnLeft();

    const Callbacks callbacks;
    Level level = Level::None;
    Hears<LevelStartedEvent> levelStarted{*this, &LevelFate::OnLevelStarted};
    Hears<LevelStartResourceConsumingEvent> firstMove{*this, &LevelFate::OnFirstMove};
    Hears<LevelEndedEvent> levelEnded{*this, &LevelFate::OnLevelEnded};
    Hears<LevelGaveUpEvent> gaveUp{*this, &LevelFate::OnLeft};
    Hears<LevelRetriedEvent> retried{*this, &LevelFate::OnLeft};
    Hears<LevelAbortedEvent> aborted{*this, &LevelFate::OnLeft};
};
