#include "liveops/events/racing/State_RacingLobby.h"

#include "kit/ValueType.h"
#include "liveops/events/racing/RacingEventController.h"
#include "ui/transitions/GameTransitionManager.h"

namespace Racing {

const Named<State_RacingLobby, GameState> named("State_RacingLobby");

void State_RacingLobby::Setup(RacingEventController& newRace, bool needsMatchMaking) {
    race = newRace;
    if (needsMatchMaking)
        race->stages.FindBots({*this, [this](bool isFound) {
                                   if (isFound) race->stages.StartStage();
                               }});
}

void State_RacingLobby::Back() { ServiceLocator::Find<GameTransitionManager>().GoToLastMap<DarkInTransitionEffect>(); }

}  // namespace Racing
