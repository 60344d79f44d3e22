#include "ui/menu/MenuTask.h"

#include <fmt/format.h>

#include "foundation/base/TimeScheduler.h"

namespace {

// While the chain runs, it keeps the task, even if its feature is gone meanwhile. Then the task is no longer due.
class ShownTask : public MainMenuTask {
  public:
    ShownTask(Question<bool> isDue, Delegate<MenuTurn> show) : isDue(std::move(isDue)), show(std::move(show)) {}

  protected:
    bool IsConditionSatisfied() override { return isDue(); }
    void InternalExecution(Delegate<> onComplete, Delegate<> onAbort) override {
        const auto tell = [onComplete, onAbort](MenuTurn::Answer answer) {
            (answer == MenuTurn::Answer::End ? onAbort : onComplete)();
        };
        show(MenuTurn({*this, tell}));
    }

  private:
    Question<bool> isDue;
    Delegate<MenuTurn> show;
};

}  // namespace

void MenuTurn::Give(Answer given) const {
    if (answer && !std::exchange(answer->isGiven, true)) answer->tell(given);
}

// Answers on a later frame, as the code that dropped the turn may be in the middle of anything.
MenuTurn::Pending::~Pending() {
    if (isGiven || !ServiceLocator::IsInited() || !ServiceLocator::Has<TimeScheduler>()) return;
    TimeScheduler& scheduler = ServiceLocator::Find<TimeScheduler>();
    scheduler.Schedule(0, {scheduler, [tell = tell] { tell(Answer::Dropped); }});
}

MenuTask::MenuTask(int priority, Question<bool> isDue, Delegate<MenuTurn> show, std::string_view id)
    : task(std::make_shared<ShownTask>(std::move(isDue), std::move(show))),
      chain(ServiceLocator::Find<MainMenuTaskChainService>()) {
    chain->AddTask(task, priority, id.empty() ? fmt::format("{}", fmt::ptr(task.get())) : std::string(id));
}

MenuTask::~MenuTask() {
    if (chain) chain->RemoveTask(*task);
}
