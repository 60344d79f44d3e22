/*
 * Fills in the events for tasks and story steps. The longer task constructor delegates to the
 * short one for the page and activity, then adds the task.
 */
#include "analytics/StoryEvents.h"

AnalyticsData_TaskAction::AnalyticsData_TaskAction(std::string_view activityName) {
    SetPage(page_names::task_page);
    Set("activity_type", "progress");
    Set("activity_name", std::string(activityName));
}

AnalyticsData_TaskAction::AnalyticsData_TaskAction(std::string_view activityName, const std::string& task,
                                                   int taskIndex)
    : AnalyticsData_TaskAction(activityName) {
    // The index is reported twice, here and as the item's level.
    Set("page_number", taskIndex);
    Set("page_source", task);
    Set("item_type", "task");
    Set("item_lvl", taskIndex);
    Set("item_name", task);
}

AnalyticsData_Story::AnalyticsData_Story(std::string_view action, const std::string& text) {
    // Overrides the inherited setting for story events only; task events keep it.
    SendWhenOffline = false;
    SetPage(page_names::main_menu);
    Set("item_name", text);
    Set("item_type", "story");
    Set("activity_type", "progress");
    Set("activity_name", std::string(action));
    Set("activity_step", text);
}
