/*
 * Declares the events for tasks, for the task manager's window and for story steps. The task
 * events differ in their activity name, which each type passes to a shared protected constructor,
 * so callers never spell it out.
 */
#pragma once

#include "analytics/PlayerEvents.h"

// The town's restoration and its stories.
struct AnalyticsData_Flag_First_TaskDone : AnalyticsData_Flag {
    AnalyticsData_Flag_First_TaskDone() : AnalyticsData_Flag("progress", "first_task") {}
};

struct AnalyticsData_TaskAction : AnalyticsData_Share {
  protected:
    // For events about no particular task, such as opening or closing the manager.
    explicit AnalyticsData_TaskAction(std::string_view activityName);
    // For events about one task, which adds its name and index.
    AnalyticsData_TaskAction(std::string_view activityName, const std::string& task, int taskIndex);
};
struct AnalyticsData_TaskAction_ManagerOpen : AnalyticsData_TaskAction {
    AnalyticsData_TaskAction_ManagerOpen() : AnalyticsData_TaskAction("task_manager_open") {}
};
struct AnalyticsData_TaskAction_ManagerClose : AnalyticsData_TaskAction {
    AnalyticsData_TaskAction_ManagerClose() : AnalyticsData_TaskAction("task_manager_close") {}
};
struct AnalyticsData_TaskAction_Done : AnalyticsData_TaskAction {
    AnalyticsData_TaskAction_Done(const std::string& task, int taskIndex)
        : AnalyticsData_TaskAction("task_done", task, taskIndex) {}
};
struct AnalyticsData_TaskAction_Failed : AnalyticsData_TaskAction {
    AnalyticsData_TaskAction_Failed(const std::string& task, int taskIndex)
        : AnalyticsData_TaskAction("task_failed", task, taskIndex) {}
};

// The caller's action becomes the activity name, and the text is reported both as the item and as
// the step.
struct AnalyticsData_Story : AnalyticsData_Share {
    AnalyticsData_Story(std::string_view action, const std::string& text);
};
