/*
 * Listens for boosters, powerups and paid continuations in levels and passes each to Send(). It
 * has no method to call from outside: the listeners are members, so constructing the controller is
 * enough to begin.
 */
#pragma once

#include "board/engine/Events.h"
#include "board/engine/LevelContinuingSystem.h"
#include "foundation/base/Hears.h"
#include "liveops/events/racing/RacingRules.h"

namespace Racing {

// What the player spends in levels while a race goes on.
class RacingAnalyticsController : public Living {
    using Controller = RacingAnalyticsController;

  public:
    // The rules are kept by reference and have to outlive this controller.
    explicit RacingAnalyticsController(const RacingRules& rules) : rules(rules) {}

  private:
    void Send(const std::string& sink) const;
    void OnBoostersTaken(const LevelStartedWithBoosters& taken);
    void OnHandUsed() { Send("Powerups:HandPowerUp"); }
    void OnHammerUsed() { Send("Powerups:HammerPowerUp"); }
    void OnBroomUsed() { Send("Powerups:BroomPowerUp"); }
    void OnLevelResumed(const LevelResumeWithExtraMoveEvent& resumed);

    // Declared before the listeners, so it is set before any of them can call Send().
    const RacingRules& rules;
    Hears<LevelStartedWithBoosters> boostersTaken{*this, &Controller::OnBoostersTaken};
    Hears<HandPowerUpActivatedEvent> handUsed{*this, &Controller::OnHandUsed};
    Hears<HammerPowerUpActivatedEvent> hammerUsed{*this, &Controller::OnHammerUsed};
    Hears<BroomPowerUpActivatedEvent> broomUsed{*this, &Controller::OnBroomUsed};
    Hears<LevelResumeWithExtraMoveEvent> levelResumed{*this, &Controller::OnLevelResumed};
};

}  // namespace Racing
