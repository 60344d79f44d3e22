/*
 * Builds one counter for each goal tracker of the level, and then finds the counter that belongs
 * to a board object or to a goal type. Setup fills the list of presenters that both lookups walk
 * from the front, so it has to run before them. Disappear keeps its callback and starts the
 * reaction; OnDisappearCompleted later hides the node and runs that callback.
 */
#include "board/view/hud/GoalsPresentationController.h"

#include <stdexcept>

#include "board/engine/LevelStoppingSystem.h"
#include "kit/Type.h"
#include "kit/ValueType.h"

const Named<GoalsPresentationController, Base> named("Zoror3.Presentation.Gameplay.GoalsPresentationController");

void GoalsPresentationController::Setup(GameplayController& gameplayController) {
    for (GoalTracker* goalTracker : gameplayController.GetSystem<LevelStoppingSystem>()->AllGoals())
        SetupGoalCounterFor(*goalTracker);
    // Two counters share a row, and an odd one still needs a row of its own: five goals give (5 +
    // 1) / 2 = 3 rows, so the container shrinks to 2 / 3.
    const std::size_t rows = (goalPresenters.size() + 1) / 2;
    if (rows > 2) goalsContainer->SetScale(Vector3(1, 1, 1) * (2 / float(rows)));  // two rows fit at their full size
}

void GoalsPresentationController::SetupGoalCounterFor(GoalTracker& goalTracker) {
    // Checked before anything is copied, so a refused goal leaves no stray counter in the
    // container.
    if (Find(goalTracker.goalType))
        throw std::invalid_argument("The level has two goals of " + goalTracker.goalType.GoalObjectType().FullName());
    Node& counter = goalCounterMolde->Copy(*goalsContainer);
    counter.SetActive(true);
    GoalPresenter& presenter = *counter.Get<GoalPresenter>();
    presenter.Setup(goalTypeMoldeDatabase->MoldeFor(goalTracker.goalType), goalTracker);
    goalPresenters.push_back(presenter);
}

// Asks whether a goal counts this object, while Find compares the goal types themselves.
Ptr<GoalPresenter> GoalsPresentationController::FindPresenterFor(const GoalObject& goalObject) const {
    for (const Ref<GoalPresenter>& presenter : goalPresenters)
        if (presenter->Tracker().goalType.Includes(goalObject)) return *presenter;
    return nullptr;
}

GoalPresenter& GoalsPresentationController::GoalPresenterFor(const GoalTargetType& goalTargetType) const {
    return *Find(goalTargetType);
}

Ptr<GoalPresenter> GoalsPresentationController::Find(const GoalTargetType& goalTargetType) const {
    for (const Ref<GoalPresenter>& presenter : goalPresenters)
        if (presenter->Tracker().goalType.Is(goalTargetType)) return *presenter;
    return nullptr;
}

void GoalsPresentationController::Disappear(Delegate<> onCompleted) {
    // Stored first, so that it is in place even if the reaction ends at once.
    onDisappearCompleted = std::move(onCompleted);
    onDisappear();
}

void GoalsPresentationController::OnDisappearCompleted() {
    SetVisible(false);
    // The field is emptied before the callback runs, so a new Disappear begun inside it keeps its
    // own callback.
    std::exchange(onDisappearCompleted, {})();
}

void GoalsPresentationController::Describe(Fields& field) {
    Base::Describe(field);
    field("goalCounterMolde", goalCounterMolde);
    field("goalTypeMoldeDatabase", goalTypeMoldeDatabase);
    field("goalsContainer", goalsContainer);
    field("onDisappear", onDisappear);
    field.Call("OnDisappearCompleted", &GoalsPresentationController::OnDisappearCompleted);
}
