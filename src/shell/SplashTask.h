#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "foundation/base/SequentialTaskChain.h"
#include "foundation/base/ServiceLocator.h"

// What the game does while the loading screen shows. It keeps its tasks for the run, since some go on after their turn.
class SplashTaskChain : public SequentialTaskChain, public virtual Service {
  public:
    bool isPlayerKeptWaiting = false;  // a task was not answered in time, so that the next ones get a second at most
};

// One task of the start-up. The next one has its turn whatever becomes of this: one that fails, gives up or does not
// answer in time is logged.
class SplashTask : public BasicTask {
  public:
    static constexpr float Patience = 3;  // seconds

    SplashTask(std::string_view name, std::unique_ptr<Task> task, float patience = Patience)
        : name(name), task(std::move(task)), patience(patience) {}

    float Progress() const override { return IsCompleted() ? 1 : task->Progress(); }

  protected:
    void InternalExecute(Delegate<> onComplete, Delegate<> onAbort) override;

  private:
    void Complete();  // once; later answers count no more
    void GoOnWithout(std::string_view reason);

    std::string name;
    std::unique_ptr<Task> task;
    float patience;  // 0 for a task that waits for the player
    Delegate<> onComplete;
};
