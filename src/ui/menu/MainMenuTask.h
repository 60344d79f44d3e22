#pragma once

#include <string>

#include "foundation/base/SequentialSortedTaskChain.h"
#include "foundation/platform/Base.h"

// Something that the game does by itself when the main menu opens, if it is due when its turn comes. Completing lets
// the next one run; an abort keeps all others back until the menu opens again, for what the player has to deal with.
// Features use a MenuTask, which enters and leaves the menu's chain with its owner.
class MainMenuTask : public Task {
  public:
    void Execute(Delegate<> onComplete, Delegate<> onAbort) final;
    float Progress() const override { return 0; }
    bool IsCompleted() const override { return false; }  // it is asked again each time

  protected:
    virtual bool IsConditionSatisfied() = 0;
    virtual void InternalExecution(Delegate<> onComplete, Delegate<> onAbort) = 0;
};

// The same for a map, which runs those in its template each time it has opened, before there is a menu. There an abort
// completes, too.
class ScenorConditionalTask : public Base, public MainMenuTask {
  public:
    const std::string& Id() const { return id; }
    int Priority() const { return priority; }

    void Describe(Fields& field) override;

  private:
    std::string id;
    int priority = 0;
};
