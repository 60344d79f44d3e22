#include "foundation/base/Task.h"

void BasicTask::Execute(Delegate<> onComplete, Delegate<> onAbort) {
    Delegate<> completed(*this, [this, onComplete] {
        isCompleted = true;
        onComplete();
    });
    InternalExecute(std::move(completed), std::move(onAbort));
}

void GenericAsyncTask::InternalExecute(Delegate<> onComplete, Delegate<>) {
    if (taskAction)
        taskAction(std::move(onComplete));
    else
        onComplete();
}

void GenericSyncTask::InternalExecute(Delegate<> onComplete, Delegate<>) {
    executionAction();
    onComplete();
}
