#include "liveops/events/racing/RacingLobbyHandler.h"

#include "liveops/events/racing/RacingEventController.h"
#include "liveops/events/racing/State_RacingLobby.h"

namespace Racing {

RacingLobbyHandler::RacingLobbyHandler(RacingEventController& race)
    : race(race), screen(race.Look("State_RacingLobby"), {*this, &RacingLobbyHandler::SetUp}) {}

// What the lobby shows depends on the time, so the time has to be sure first.
void RacingLobbyHandler::Open(bool withMatchMaking, const MenuTurn& turn) {
    RacingServerRequestsHandler& server = race.stages.server;
    if (withMatchMaking && !(server.IsConnected() && race.stages.CanStart())) return;
    const auto open = [this, withMatchMaking, turn] {
        waiting.CloseWaiting();
        needsMatchMaking = withMatchMaking;
        race.stages.TryUpdateStage();
        screen.Open(turn);
    };
    if (!server.IsConnected() || server.IsTimeSure()) return open();
    waiting.BegingWaiting();
    server.SyncTimeWithServer({*this, open}, {*this, [this] { waiting.CloseWaiting(); }});
}

void RacingLobbyHandler::SetUp(State_RacingLobby& lobby) {
    lobby.Setup(race, std::exchange(needsMatchMaking, false));
    race.stored.lastUserStageWinsCountPresented.Set(race.stages.Progress());
}

// The lobby opens by itself after a won stage, if the rules say so.
bool RacingLobbyHandler::IsDue() const {
    return race.stored.shouldForceOpenLobby.Get() && race.stages.server.IsConnected();
}

}  // namespace Racing
