#include "foundation/base/SequentialSortedTaskChain.h"

#include <algorithm>

void SequentialSortedTaskChain::AddTask(std::shared_ptr<Task> task, int priority, std::string_view id) {
    RemoveTask(id);
    auto place = std::ranges::upper_bound(sortableTasks, priority, {}, &SortableTask::priority);
    sortableTasks.insert(place, {std::string(id), std::move(task), priority});
}

bool SequentialSortedTaskChain::HasTask(std::string_view id) const {
    return std::ranges::find(sortableTasks, id, &SortableTask::id) != sortableTasks.end();
}

void SequentialSortedTaskChain::RemoveTask(std::string_view id) {
    std::erase_if(sortableTasks, [id](const SortableTask& entry) { return entry.id == id; });
}

void SequentialSortedTaskChain::RemoveTask(const Task& task) {
    auto stored = std::ranges::find_if(sortableTasks, [&](const auto& entry) { return entry.task.get() == &task; });
    if (stored != sortableTasks.end()) sortableTasks.erase(stored);
}

void SequentialSortedTaskChain::Execute(Delegate<> onComplete, Delegate<> onAbort) {
    sequentialTaskChain.ClearTasks();
    for (const SortableTask& entry : sortableTasks) sequentialTaskChain.AddTask(entry.task);
    sequentialTaskChain.Execute(std::move(onComplete), std::move(onAbort));
}
