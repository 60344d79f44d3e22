#pragma once

#include <memory>

#include "foundation/base/ServiceLocator.h"
#include "ui/transitions/TransitionEffect.h"

class BoardConfig;

// Moves between the game's big screens, each time behind a transition. Until the new screen is there a further move is
// ignored: two taps on a button start one level.
class GameTransitionManager : public virtual Service {
  public:
    // The popups close first, unless they are kept; then the map's music and main menu stay, too.
    template <class Effect>
    void GoToLastMap(bool keepPopups = false, Delegate<> onMapLoadComplete = {}) {
        GoToLastMap(std::make_unique<Effect>(), keepPopups, std::move(onMapLoadComplete));
    }
    virtual void GoToLevel(BoardConfig& boardConfig, int selectedLevelIndex) = 0;
    virtual bool IsInCampaign() const = 0;  // in one of its levels

  protected:
    virtual void GoToLastMap(std::unique_ptr<TransitionEffect> effect, bool keepPopups,
                             Delegate<> onMapLoadComplete) = 0;
};
