#pragma once

#include "map/story/DayConfig.h"

// A task that has just been done: the story that plays now, and what the player was given.
struct DoneTask {
    std::vector<ScenarioItem> story;
    RewardList gift;
};

// Marks the task as done, stores everything that its story changes, and returns the story. Takes no stars.
std::vector<ScenarioItem> DoTask(const TaskConfig& task);

// The same, but also takes the stars that the task costs, and gives the day's gift for it. All of it is one write.
DoneTask PayForTask(const TaskConfig& task);

// Gives the day's gift for the task, if there is one.
RewardList GiveGiftFor(const TaskConfig& task, int day);
