#pragma once

#include "kit/Delegate.h"

// Work that ends later: it calls one of the two callbacks when it is done. Chains run tasks one after another.
class Task : public virtual Living {
  public:
    virtual void Execute(Delegate<> onComplete, Delegate<> onAbort) = 0;
    virtual float Progress() const = 0;  // 0 to 1
    virtual bool IsCompleted() const = 0;
};

// A task that stays completed once it has been.
class BasicTask : public Task {
  public:
    void Execute(Delegate<> onComplete, Delegate<> onAbort) override;
    float Progress() const override { return isCompleted ? 1 : 0; }
    bool IsCompleted() const override { return isCompleted; }

  protected:
    virtual void InternalExecute(Delegate<> onComplete, Delegate<> onAbort) = 0;

  private:
    bool isCompleted = false;
};

// A task whose action gets the callback that it calls when it is done:
//
//     chain.AddTask(std::make_unique<GenericAsyncTask>(Delegate<Delegate<>>(profiles, &UserProfileManager::Init)));
//
// If the action's owner is gone, there is nothing to wait for, and the task completes.
class GenericAsyncTask : public BasicTask {
  public:
    explicit GenericAsyncTask(Delegate<Delegate<>> taskAction) : taskAction(std::move(taskAction)) {}

  protected:
    void InternalExecute(Delegate<> onComplete, Delegate<> onAbort) override;

  private:
    Delegate<Delegate<>> taskAction;
};

// An action that is done when it returns. When it throws, so does Execute, and the task does not complete.
class GenericSyncTask : public BasicTask {
  public:
    explicit GenericSyncTask(Delegate<> executionAction) : executionAction(std::move(executionAction)) {}

  protected:
    void InternalExecute(Delegate<> onComplete, Delegate<> onAbort) override;

  private:
    Delegate<> executionAction;
};
