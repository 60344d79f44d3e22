#pragma once

#include <array>
#include <vector>

#include "map/story/DoneTask.h"
#include "map/story/TasksPopupPages.h"
#include "runtime/interface/Control.h"
#include "runtime/interface/Image.h"
#include "shell/framework/GameState.h"
#include "shell/framework/LocalText.h"
#include "ui/popups/Popup_TouchDisabler.h"
#include "ui/popups/Popup_WaitBox.h"

inline constexpr int OpenTasksTutorial = 0;                 // points at the button that opens the tasks
inline constexpr std::array DoTaskTutorials = {1, 81, 82};  // point at a task, by the number of won levels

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

// Here the player restores the town with his stars. It shows what he can do today, and how far the day has come.
class Popup_Tasks : public GameState {
  public:
    enum class Outcome { Left, NeedsStars, DoesTask };
    void Setup(Delegate<Outcome> newOnOutcome);  // `newOnOutcome` is called once, before the popup closes

    void OpenPage(TasksPage page);  // ignored if no feature has added the page
    void CompleteAllCurrentDayTasks();
    void Back() override;

    ScreenPlace ReportedAs() const override { return {.inAdverts = "_TaskPopup"}; }
    void Describe(Fields& field) override;

  private:
    void UpdateTasks();
    void AddOtherRows();
    void SetupTabs();
    void SetupGifts();
    void ShowProgress(float value);
    void OnDoClick(TaskInfoPresenter& row);
    void LeaveForStars();
    Routine Celebrate(TaskInfoPresenter& row, RewardList gift, float progress);
    Routine PlayStory();

    Ref<LocalText> dayText, progressPercentText, starCountText;
    Ref<Image> sliderFill;
    Ref<Node> giftsParent;
    Ref<Node> starMover;
    Ref<Node> taskInfosParentTransform;
    Ref<Node> noMoreTasks;
    Ref<Node> completeAllDayTasksButton;
    Ref<LocalText> completeAllDayTasksButtonStarCountText;
    Ref<Button> closeButton;
    Ref<Node> tabs;
    std::vector<Ref<Button>> tabButtons;  // these three in the order of TasksPage
    std::vector<Ref<Node>> pages;
    std::vector<std::string> titles;  // terms
    Ref<Popup_TouchDisabler> touchDisabler;
    Delegate<Outcome> onOutcome;
};
