#pragma once

// Leads a new player from the story to the tasks, and from there to the levels. Each is shown once.
namespace StoryTutorials {

void AfterFirstScene();
void OnTasksOpened();
void OnTaskChosen();
void AfterTask(int taskId);

}  // namespace StoryTutorials
