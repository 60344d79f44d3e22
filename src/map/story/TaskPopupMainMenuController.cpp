/*
 * Opens the tasks' popup and keeps the button's badge in step with a stored flag. Opening clears
 * both, and the outcome DoesTask sets both, so the badge is back even after a restart. Outcomes
 * pass through OnOutcome first and then go to the caller. TaskPopupOpener takes the same path by
 * finding the controller in the scenes.
 */
#include "map/story/TaskPopupMainMenuController.h"

#include "economy/GameProfiler.h"
#include "foundation/base/PersistentTypes.h"
#include "kit/Log.h"
#include "kit/Type.h"
#include "kit/ValueType.h"
#include "runtime/scene/Scenes.h"
#include "shell/framework/GameManager.h"
#include "ui/tutorial/TutorialManager.h"

const Named<TaskPopupMainMenuController, Base> named("TaskPopupMainMenuController");

namespace {

constexpr float OpeningDuration = 0.4f;  // seconds; before that, a pointing hand would miss the task

const PersistentInt hasUnseenNewTask("HasUnseenNewTask");

void HideTutorials() {
    for (const int tutorial : {OpenTasksTutorial, DoTaskTutorials[1], DoTaskTutorials[2]})
        Tutorials().CheckAndHideTutorial(tutorial);
}

void ShowHowToDoATask() {
    const auto wonLevels = std::size_t(Profile().LastUnlockedLevel());
    // The last unlocked level picks the tutorial: 0 takes the first entry, 2 the third. Past the
    // end of the table nothing is shown.
    if (wonLevels < DoTaskTutorials.size())
        Tutorials().CheckThenShowTutorial(DoTaskTutorials[wonLevels], OpeningDuration);
}

}  // namespace

// With nothing stored, Get returns 1, so a new player sees the badge before the first opening.
void TaskPopupMainMenuController::OnCreated() { notifier->SetNotify(hasUnseenNewTask.Get(1) == 1, *this); }

Ptr<Popup_Tasks> TaskPopupMainMenuController::OpenTaskPopup(Delegate<Popup_Tasks::Outcome> onOutcome) {
    HideTutorials();
    notifier->SetNotify(false, *this);
    hasUnseenNewTask.Set(0);
    // Holds its own copy of the caller's delegate, because the outcome may arrive after this
    // method has returned.
    const auto hear = [this, onOutcome](Popup_Tasks::Outcome outcome) {
        OnOutcome(outcome);
        onOutcome(outcome);
    };
    const Ptr<Popup_Tasks> popup =
        GameManager::Instance()->OpenPopup<Popup_Tasks>(Delegate<Popup_Tasks::Outcome>(*this, hear));
    if (popup) ShowHowToDoATask();
    return popup;
}

void TaskPopupMainMenuController::OnOutcome(Popup_Tasks::Outcome outcome) {
    if (outcome == Popup_Tasks::Outcome::NeedsStars) onNoStar();
    // Any other outcome leaves the badge off, as opening the popup left it.
    if (outcome != Popup_Tasks::Outcome::DoesTask) return;
    hasUnseenNewTask.Set(1);
    notifier->SetNotify(true, *this);
}

void TaskPopupMainMenuController::Describe(Fields& field) {
    Base::Describe(field);
    field("notifier", notifier);
    field.Call("OnTasksButtonClick", &TaskPopupMainMenuController::OnTasksButtonClick);
    field("onNoStar", onNoStar);
}

Ptr<Popup_Tasks> TaskPopupOpener::TryOpenTaskPopup(Delegate<Popup_Tasks::Outcome> onOutcome) {
    if (const auto button = Scenes::Find<TaskPopupMainMenuController>())
        return button->OpenTaskPopup(std::move(onOutcome));
    LogError(
        "Trying To Open The Task Popup Whilst TaskPopupMainMenuController is not found, probably we are not in main "
        "menu");
    return nullptr;
}
