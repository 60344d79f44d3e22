#pragma once

#include "ui/level/Popup_GameOver.h"
#include "ui/popups/Popup_ConfirmBox.h"

// How a feature warns the player that leaving or losing the level costs a reward: it opens versions of its own of the
// two popups, with what it is given.
class RewardLossWarning : public virtual Living {
  public:
    using SecondaryConfirmPopupOpener = Delegate<const Popup_ConfirmBox::ConfirmPopupTexts&, Delegate<bool>>;
    using SecondaryGameOverPopupOpener =
        Delegate<const GameOverPopupGeneralDefinitions&, GameOverPopupResumeCallbackDefinitions,
                 GameOverPopupGaveUpCallbackDefinitions>;

    RewardLossWarning(int priority, SecondaryConfirmPopupOpener confirmOpener,
                      SecondaryGameOverPopupOpener gameOverOpener)
        : Priority(priority),
          SecondaryConfirmPopupOpeningHandler(std::move(confirmOpener)),
          SecondaryGameOverPopupOpeningHandler(std::move(gameOverOpener)) {}

    const int Priority;  // the lowest number is the one that warns
    const SecondaryConfirmPopupOpener SecondaryConfirmPopupOpeningHandler;
    const SecondaryGameOverPopupOpener SecondaryGameOverPopupOpeningHandler;
};
