#pragma once

#include <functional>
#include <memory>
#include <string_view>

#include "foundation/base/ServiceLocator.h"
#include "ui/transitions/TransitionEffect.h"

class BoardConfig;

// Moves between the game's big screens, each time behind a transition. Until the new screen is there a further move is
// ignored: two taps on a button start one level.
class GameTransitionManager : public virtual Service {
  public:
    // The popups close first, unless they are kept; then the map's music and main menu stay, too. The call comes when
    // the map has been entered, and also when there is no such map and the player stays where he is.
    template <class Effect>
    void GoToMap(std::string_view mapId, bool keepPopups = false, Delegate<> onMapLoadComplete = {}) {
        GoToMap(std::make_unique<Effect>(), mapId, keepPopups, std::move(onMapLoadComplete));
    }
    // Where the player was last.
    template <class Effect>
    void GoToLastMap(bool keepPopups = false, Delegate<> onMapLoadComplete = {}) {
        GoToMap(std::make_unique<Effect>(), {}, keepPopups, std::move(onMapLoadComplete));
    }
    virtual void GoToLevel(BoardConfig& boardConfig, int selectedLevelIndex) = 0;
    // To a feature's own screen, which `open` opens once the popups have closed. False leads back to the map.
    virtual void GoToScreen(std::function<bool()> open) { open(); }
    virtual bool IsInCampaign() const = 0;  // in one of its levels
    virtual bool IsInMap() const = 0;

  protected:
    virtual void GoToMap(std::unique_ptr<TransitionEffect> effect, std::string_view mapId, bool keepPopups,
                         Delegate<> onMapLoadComplete) = 0;
};
inline GameTransitionManager& Transitions() { return ServiceLocator::Find<GameTransitionManager>(); }
