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
    // Shows it after some seconds, and answers true, if the player has not seen it. It speaks of its subject, by
    // default the popup, or screen, that is on top now: while another lies above, it waits, and once that one has
    // closed it does not open any more. onHide is called when a touch closes it, onComplete whenever it is closed, or
    // when it was not needed any more.
    bool CheckThenShowTutorial(int tutorialIndex, float delay, Delegate<> onHide = {}, Delegate<> onComplete = {},
                               Ref<GameState> subject = {});
    void ShowTutorial(int tutorialIndex, Delegate<> onHide, Delegate<> onComplete);
    // Closes it and answers true if it is on screen. One that still waits is not needed any more, and counts as seen.
    bool CheckAndHideTutorial(int tutorialIndex);

    bool IsTutorialShowed(int tutorialIndex) const;
    void SetTutorialShowed(int tutorialIndex) { SetTutorialState(tutorialIndex, 1); }
    void SetTutorialState(int tutorialIndex, int state);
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
