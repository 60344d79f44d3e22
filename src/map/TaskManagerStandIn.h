#pragma once

#include "analytics/PlayerFigures.h"

// The first day of the town's restoration, with no task done.
class TaskManagerStandIn : public TaskFigures {
  public:
    int DoneTasksCount() const override { return 0; }
    int CurrentDay() const override { return 0; }
};
