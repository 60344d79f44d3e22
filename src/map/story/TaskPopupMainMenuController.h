#pragma once

#include "map/story/Popup_Tasks.h"
#include "runtime/templates/Reaction.h"
#include "ui/menu/Notifier.h"

// The button that opens the day's tasks. Its badge says that there is one that the player has not looked at.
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

// From anywhere in the main menu; none, with an error, where there is no such button.
Ptr<Popup_Tasks> TryOpenTaskPopup(Delegate<Popup_Tasks::Outcome> onOutcome = {});

}  // namespace TaskPopupOpener
