#pragma once

#include <string>

#include "foundation/base/SequentialSortedTaskChain.h"
#include "foundation/platform/Base.h"

// Something that the game does by itself when the main menu opens, if it is due when its turn comes. When it completes,
// the next task runs. When it aborts, all others wait until the menu opens again; that is for things that the player
// has to deal with. Features use a MenuTask, which stays in the menu's chain as long as its owner lives.
class MainMenuTask : public Task {
  public:
    void Execute(Delegate<> onComplete, Delegate<> onAbort) final;
    float Progress() const override { return 0; }
    bool IsCompleted() const override { return false; }  // it is asked again each time

  protected:
    virtual bool IsConditionSatisfied() = 0;
    virtual void InternalExecution(Delegate<> onComplete, Delegate<> onAbort) = 0;
};

// The same for a map. The map runs the tasks in its template each time it has opened, before there is a menu. There an
// abort counts as completion.
class ScenorConditionalTask : public Base, public MainMenuTask {
  public:
    const std::string& Id() const { return id; }
    int Priority() const { return priority; }

    void Describe(Fields& field) override;

  private:
    std::string id;
    int priority = 0;
};
