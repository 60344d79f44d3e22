#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "foundation/base/SequentialTaskChain.h"
#include "foundation/base/ServiceLocator.h"

// The tasks that run while the loading screen shows. They are kept for the run, since some go on after their turn.
class SplashTaskChain : public SequentialTaskChain, public virtual Service {
  public:
    bool isPlayerKeptWaiting = false;  // a task got no answer in time, so each of the next ones gets a second at most
};

// One task of the start-up. If it fails, gives up or gets no answer in time, that is logged, and the next one has its
// turn.
class SplashTask : public BasicTask {
  public:
    static constexpr float Patience = 3;  // seconds

    SplashTask(std::string_view name, std::unique_ptr<Task> task, float patience = Patience)
        : name(name), task(std::move(task)), patience(patience) {}

    float Progress() const override { return IsCompleted() ? 1 : task->Progress(); }

  protected:
    void InternalExecute(Delegate<> onComplete, Delegate<> onAbort) override;

  private:
    void Complete();  // only once; later answers are ignored
    void GoOnWithout(std::string_view reason);

    std::string name;
    std::unique_ptr<Task> task;
    float patience;  // 0 for a task that waits for the player
    Delegate<> onComplete;
};
