#pragma once

#include <map>
#include <set>
#include <string>

#include "foundation/base/ServiceLocator.h"
#include "foundation/platform/Base.h"
#include "kit/Delegate.h"

class GameState;
class Popup_Tutorial;

// Shows tutorials, by their number, each at most once in a player's life. It is found as a service while its node
// lives.
class TutorialManager : public Base, public virtual Service {
  public:
    // If the player has not seen the tutorial, shows it after `delay` seconds and returns true. Its subject is the
    // popup or screen that it is about, by default the one that is on top now. While something else lies above the
    // subject, the tutorial waits. Once the subject has closed, it does not open any more. `onHide` is called when a
    // touch closes the tutorial, and `onComplete` whenever it closes, or when it was no longer needed.
    bool CheckThenShowTutorial(int tutorialIndex, float delay, Delegate<> onHide = {}, Delegate<> onComplete = {},
                               Ref<GameState> subject = {});
    void ShowTutorial(int tutorialIndex, Delegate<> onHide, Delegate<> onComplete);
    // If the tutorial is on the screen, closes it and returns true. One that still waits is no longer needed, and
    // counts as seen.
    bool CheckAndHideTutorial(int tutorialIndex);

    bool IsTutorialShowed(int tutorialIndex) const;
    void SetTutorialShowed(int tutorialIndex) { SetTutorialState(tutorialIndex, 1); }
    void SetTutorialState(int tutorialIndex, int state);         // 1 if the player has seen it, otherwise 0
    static std::string TutorialShowedString(int tutorialIndex);  // the key under which it is stored

  protected:
    void OnCreated() override { ServiceLocator::Register(*this); }

  private:
    Routine ShowInTime(int tutorialIndex, float delay, Delegate<> onHide, Delegate<> onComplete,
                       Ref<GameState> subject);

    std::set<int> waiting;
    std::map<int, Ref<Popup_Tutorial>> shown;  // one may open above another
};
inline TutorialManager& Tutorials() { return ServiceLocator::Find<TutorialManager>(); }
