#pragma once

#include "map/story/DayConfig.h"

// A task that has just been done: what plays now, and what the player was given.
struct DoneTask {
    std::vector<ScenarioItem> story;
    RewardList gift;
};

// Does the task and stores all that its story leaves behind; gives back the story. For scenes that cost nothing.
std::vector<ScenarioItem> DoTask(const TaskConfig& task);

// The same for the player's stars, with the day's gift for it. All of it is one write.
DoneTask PayForTask(const TaskConfig& task);

// Gives what the day has for the task; none when it has nothing.
RewardList GiveGiftFor(const TaskConfig& task, int day);
