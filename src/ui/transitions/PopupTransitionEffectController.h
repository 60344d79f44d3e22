#pragma once

#include <vector>

#include "shell/framework/GameManager.h"
#include "ui/transitions/PopupTransitionAnimation.h"

// A popup that opens and closes without any movement of its own or of the popup below it. Tutorials are such popups.
class TutorialPopup {
  protected:
    ~TutorialPopup() = default;
};

// Moves popups in when they open or come back on top. The popups need no code for it.
class PopupTransitionEffectController : public virtual Living {
  public:
    explicit PopupTransitionEffectController(GameManager& manager);

  private:
    void ExecutePopupOpenSequence(GameState& popup);
    void ExecutePopupCloseSequence(GameState& popup);
    void PlayPopupTransitionAnimation(GameState& popup, TransitionType transition) const;

    GameManager& manager;
    std::vector<Ref<GameState>> popupStack;  // the top one last; screens are in it, but never move
};
