/*
 * Splits the reporting of a level's course into two layers. The base class listens to events and
 * forwards them, with the level number, to virtual hooks. `SpecificLevelEntriesAnalyticsHandler`
 * implements the required hooks by sending a fixed entry type through `Send()`, so its subclasses
 * supply only a category name and a condition.
 */
#pragma once

#include <string>

#include "board/engine/Events.h"
#include "board/engine/LevelContinuingSystem.h"
#include "foundation/base/Hears.h"

// Reports how a level begins, goes on and ends.
class LevelEntriesAnalyticsHandler : public Living {
  protected:
    // Whether leaving the level costs the player a life.
    static bool ShouldDecrementHeart();

    virtual void HandleLevelStart(int levelNumber) = 0;
    // The booster hooks and `HandleLevelEnded()` default to doing nothing, so a subclass overrides
    // them only if it reports those moments. The pure hooks must be implemented.
    virtual void HandleLevelStartWithDoubleBomb(int levelNumber) {}
    virtual void HandleLevelStartWithRainbow(int levelNumber) {}
    virtual void HandleLevelStartWithTNTRainbow(int levelNumber) {}
    virtual void HandleLevelAbort(int levelNumber) = 0;
    virtual void HandleLevelWin(int score, int levelNumber) = 0;
    virtual void HandleLevelEnded(int levelNumber) {}
    virtual void HandleLevelLose(int levelNumber) = 0;
    virtual void HandleLevelGaveUp(int levelNumber) = 0;
    virtual void HandleLevelRetry(int levelNumber) = 0;
    virtual void HandleContinueWithExtraMove(int boughtExtraMoveCost, int levelNumber) = 0;

  private:
    using Handler = LevelEntriesAnalyticsHandler;
    void OnStart();
    void OnStartWithBoosters(const LevelStartedWithBoosters& boosters);
    void OnAbort();
    void OnWin(const LevelScoredEvent& win);
    void OnEnd(const LevelEndedEvent& end);
    void OnGiveUp();
    void OnRetry();
    void OnContinue(const LevelResumeWithExtraMoveEvent& bought);

    // A start is reported when its resources are consumed, not when the level is loaded or shown.
    // Each listener is bound to this object and is destroyed with it.
    Hears<LevelStartResourceConsumingEvent> start{*this, &Handler::OnStart};
    Hears<LevelStartedWithBoosters> boosters{*this, &Handler::OnStartWithBoosters};
    Hears<LevelAbortedEvent> abort{*this, &Handler::OnAbort};
    Hears<LevelScoredEvent> win{*this, &Handler::OnWin};
    Hears<LevelEndedEvent> end{*this, &Handler::OnEnd};
    Hears<LevelGaveUpEvent> giveUp{*this, &Handler::OnGiveUp};
    Hears<LevelRetriedEvent> retry{*this, &Handler::OnRetry};
    Hears<LevelResumeWithExtraMoveEvent> goOn{*this, &Handler::OnContinue};
};

// Reports the same moments once more, under a category of its own, for as long as it lives. Live events use it for
// their levels.
class SpecificLevelEntriesAnalyticsHandler : public LevelEntriesAnalyticsHandler {
  protected:
    // Read again for each entry that is sent, so the name may depend on the current state.
    virtual std::string GetSpecificCategoryName() const = 0;
    // Asked at the moment of each entry; false drops that entry, and nothing is kept to be sent
    // later.
    virtual bool ShouldSendEvent() const = 0;

    void HandleLevelStart(int level) override { Send("Load", level); }
    void HandleLevelAbort(int level) override { Send("Abort", level); }
    // The score is left out here, as is the cost in `HandleContinueWithExtraMove()`: these entries
    // carry only type, category and level.
    void HandleLevelWin(int, int level) override { Send("Win", level); }
    void HandleLevelLose(int level) override { Send("Lose", level); }
    void HandleLevelGaveUp(int level) override { Send("GiveUp", level); }
    void HandleLevelRetry(int level) override { Send("Retry", level); }
    void HandleContinueWithExtraMove(int, int level) override { Send("ExtraMove", level); }

  private:
    void Send(std::string_view entryType, int level) const;
};
