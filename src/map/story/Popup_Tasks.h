#pragma once

#include <vector>

#include "map/story/DoneTask.h"
#include "runtime/interface/Image.h"
#include "shell/framework/GameState.h"
#include "shell/framework/LocalText.h"
#include "ui/menu/InboxTab.h"
#include "ui/popups/Popup_TouchDisabler.h"
#include "ui/popups/Popup_WaitBox.h"

// One task in the list, with the button that does it.
class TaskInfoPresenter : public Base {
  public:
    void Setup(const TaskConfig& task, Delegate<TaskInfoPresenter&> onDoneClick);

    void OnDoneButtonClick();
    void PlayDoneAnimation();
    const TaskConfig& Task() const { return *taskConfig; }
    Node& StarTransform() const { return *starTransform; }

    void Describe(Fields& field) override;

  private:
    Ref<Node> starTransform;
    Ref<LocalText> labelText;
    Ref<LocalText> requrementStarsCountText;
    Ref<Image> iconImage;
    Ref<Node> doneGraphic;
    Ref<Node> doButtonSceneNode;
    const TaskConfig* taskConfig = nullptr;
    Delegate<TaskInfoPresenter&> OnDoneClick;
};

// Where stars restore the town: what can be done today, and how far the day is. The player's inbox is on a page behind.
class Popup_Tasks : public GameState {
  public:
    enum class Outcome { Left, NeedsStars, DoesTask };
    void Setup(Delegate<Outcome> newOnOutcome);  // told once, before the popup closes

    void OpenTaskTab();
    void OpenInboxTab();
    void CompleteAllCurrentDayTasks();
    void Back() override;

    void Describe(Fields& field) override;

  private:
    void ShowTab(const Node& page);
    void UpdateTasks();
    void SetupGifts();
    void ShowProgress(float value);
    void OnDoClick(TaskInfoPresenter& row);
    void TellAndLeave(const std::string& term);
    Routine Celebrate(TaskInfoPresenter& row, DoneTask done, float progress);
    void PlayStory(const TaskConfig& task, const std::vector<ScenarioItem>& story);

    Ref<Node> tasksPage;
    Ref<InboxTab> inboxTab;
    Ref<Image> tasksTabButton, inboxTabButton;
    Ref<LocalText> dayText, progressPercentText, starCountText;
    Ref<Image> sliderFill;
    Ref<Node> giftsParent;
    Ref<Node> starMover;
    Ref<Node> taskInfosParentTransform;
    Ref<Node> noMoreTasks;
    Ref<Node> completeAllDayTasksButton;
    Ref<LocalText> completeAllDayTasksButtonStarCountText;
    Ref<Popup_TouchDisabler> touchDisabler;
    Delegate<Outcome> onOutcome;
};
