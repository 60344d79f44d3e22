#pragma once

#include <stdexcept>

#include "foundation/base/Task.h"

// A step after the end of a level. It always completes, so it cannot stop those that follow.
class LevelEndingTask : public Task {
  public:
    void Execute(Delegate<> onComplete, Delegate<>) override { ExecuteLevelEndingTask(std::move(onComplete)); }
    float Progress() const override { return 1; }
    bool IsCompleted() const override {
        throw std::logic_error("A level-ending task does not know whether it is done");
    }

  protected:
    virtual void ExecuteLevelEndingTask(Delegate<> onComplete) = 0;
};

// Runs an action. The action gets a delegate, which it must call when it is done.
class GenericLevelEndingTask : public LevelEndingTask {
  public:
    explicit GenericLevelEndingTask(Delegate<Delegate<>> taskAction) : taskAction(std::move(taskAction)) {}

  protected:
    void ExecuteLevelEndingTask(Delegate<> onComplete) override { taskAction(std::move(onComplete)); }

  private:
    Delegate<Delegate<>> taskAction;
};
