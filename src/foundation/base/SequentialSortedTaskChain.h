#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "foundation/base/EventManager.h"
#include "foundation/base/SequentialTaskChain.h"
#include "foundation/base/ServiceLocator.h"
#include "kit/As.h"

// Tasks under ids, run by ascending priority, equal ones in the order in which they came. They stay after a run, until
// they are removed.
class SequentialSortedTaskChain : public virtual Living {
  public:
    // Takes the place of a task that is already stored under the id.
    void AddTask(std::shared_ptr<Task> task, int priority, std::string_view id);
    bool HasTask(std::string_view id) const;
    void RemoveTask(std::string_view id);
    void RemoveTask(const Task& task);

    template <class T>
    std::vector<Ptr<T>> FindTasksOfType() const {
        std::vector<Ptr<T>> found;
        for (const SortableTask& entry : sortableTasks)
            if (Ptr<T> task = As<T>(*entry.task)) found.push_back(task);
        return found;
    }

    // Runs the tasks that there are now; one that is removed meanwhile still has its turn.
    void Execute(Delegate<> onComplete, Delegate<> onAbort);
    void Stop() { sequentialTaskChain.Stop(); }

  private:
    struct SortableTask {
        std::string id;
        std::shared_ptr<Task> task;
        int priority;
    };

    std::vector<SortableTask> sortableTasks;  // by ascending priority
    SequentialTaskChain sequentialTaskChain;
};

// What runs when the main menu opens, and stops when it closes. Features add their tasks with the priorities of
// MainMenuTasksPriorities.
class MainMenuTaskChainService : public SequentialSortedTaskChain, public virtual Service {};

// Nothing lies above the main menu: it is about to be built, or what lay above it has closed. The time for what must
// not happen under an open popup, in a lobby or in a level.
struct MainMenuInFrontEvent : GameEvent {};

// A server has said what may begin or end now, or a countdown in the menu is over: if nothing lies above the main menu,
// it says so once more.
struct LiveOpsAnsweredEvent : GameEvent {};
