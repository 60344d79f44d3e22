#pragma once

#include "map/story/Popup_Tasks.h"
#include "runtime/templates/Reaction.h"
#include "ui/menu/Notifier.h"

// The button that opens the day's tasks. Its badge tells that there is a task that the player has not seen yet.
class TaskPopupMainMenuController : public Base {
  public:
    void OnTasksButtonClick() { OpenTaskPopup({}); }
    Ptr<Popup_Tasks> OpenTaskPopup(Delegate<Popup_Tasks::Outcome> onOutcome);

    void Describe(Fields& field) override;

  protected:
    void OnCreated() override;

  private:
    void OnOutcome(Popup_Tasks::Outcome outcome);

    Ref<Notifier> notifier;
    Reaction onNoStar;
};

namespace TaskPopupOpener {

// Opens the day's tasks from anywhere in the main menu. Elsewhere, without that button, it logs an error and returns
// null.
Ptr<Popup_Tasks> TryOpenTaskPopup(Delegate<Popup_Tasks::Outcome> onOutcome = {});

}  // namespace TaskPopupOpener
