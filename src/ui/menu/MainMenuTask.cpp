#include "ui/menu/MainMenuTask.h"

#include "kit/ValueType.h"

const Named<ScenorConditionalTask, Base> named("ScenorConditionalTask");

void MainMenuTask::Execute(Delegate<> onComplete, Delegate<> onAbort) {
    if (IsConditionSatisfied())
        InternalExecution(std::move(onComplete), std::move(onAbort));
    else
        onComplete();
}

void ScenorConditionalTask::Describe(Fields& field) {
    Base::Describe(field);
    field("id", id);
    field("priority", priority);
}
