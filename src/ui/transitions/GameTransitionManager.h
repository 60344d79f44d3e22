#pragma once

#include <functional>
#include <memory>
#include <string_view>

#include "foundation/base/ServiceLocator.h"
#include "ui/transitions/TransitionEffect.h"

class BoardConfig;

// Moves between the game's big screens, each time behind a transition. Further moves are ignored until the new screen
// is there, so that two taps on a button start only one level.
class GameTransitionManager : public virtual Service {
  public:
    // The popups close first. With `keepPopups` they stay, and so do the map's music and main menu. `onMapLoadComplete`
    // is called when the map has been entered, and also if there is no such map and the player stays where he is.
    template <class Effect>
    void GoToMap(std::string_view mapId, bool keepPopups = false, Delegate<> onMapLoadComplete = {}) {
        GoToMap(std::make_unique<Effect>(), mapId, keepPopups, std::move(onMapLoadComplete));
    }
    // Goes to the map where the player was last.
    template <class Effect>
    void GoToLastMap(bool keepPopups = false, Delegate<> onMapLoadComplete = {}) {
        GoToMap(std::make_unique<Effect>(), {}, keepPopups, std::move(onMapLoadComplete));
    }
    virtual void GoToLevel(BoardConfig& boardConfig, int selectedLevelIndex) = 0;
    // Goes to a feature's own screen, which `open` opens once the popups have closed. If `open` returns false, the
    // player goes back to the map.
    virtual void GoToScreen(std::function<bool()> open) { open(); }
    virtual bool IsInCampaign() const = 0;  // in one of its levels
    virtual bool IsInMap() const = 0;

  protected:
    virtual void GoToMap(std::unique_ptr<TransitionEffect> effect, std::string_view mapId, bool keepPopups,
                         Delegate<> onMapLoadComplete) = 0;
};
inline GameTransitionManager& Transitions() { return ServiceLocator::Find<GameTransitionManager>(); }
