/*
 * Fetches the final board and then the tickets, and opens the finish popup with both. The two
 * requests run one after the other, and a single result is reported at the end of the chain. The
 * answers are kept in members, which the popup's callbacks read again later.
 */
#include "liveops/events/chickenclicker/ChickenClickerFinishHandler.h"

#include "kit/ValueType.h"
#include "liveops/events/chickenclicker/lobby/Popup_ChickenClickerFinish.h"
#include "ui/popups/Popup_FetchableWrapper.h"

namespace ChickenClicker {

// Show() is handed over as the step to take after loading, and Load() was given to the loading
// object when it was built.
void ChickenClickerFinishHandler::OpenPopup() { loading.Begin({*this, &Finish::Show}); }

void ChickenClickerFinishHandler::Load(Delegate<ServerRequestingResult> onDone) {
    const auto goOn = [this, onDone](ServerRequestingResult result) {
        // If the board fails, the tickets are not asked for, and the failure goes straight to the
        // caller.
        result == ServerRequestingResult::Success ? LoadTickets(onDone) : onDone(result);
    };
    LoadLeaderboard({*this, goOn});
}

void ChickenClickerFinishHandler::LoadLeaderboard(Delegate<ServerRequestingResult> onDone) {
    const auto take = [this, onDone](const PlayersLeaderboard& loaded) {
        board = loaded;
        onDone(ServerRequestingResult::Success);
    };
    // A failure needs no handling of its own here, so onDone is passed on directly. The board
    // loaded before stays.
    server.GetPlayerLeaderboard(BoardTime::Current, {*this, take}, onDone);
}

void ChickenClickerFinishHandler::LoadTickets(const Delegate<ServerRequestingResult>& onDone) {
    const auto take = [this, onDone](const GetTicketsResponseBody& loaded) {
        tickets = loaded.tickets;
        onDone(ServerRequestingResult::Success);
    };
    const auto fail = [onDone](const BrisquelJWTFailureResponse& failure) {
        onDone(FetchServerRequestFailureResult(failure));
    };
    client
        .CreateRequest<GetTicketsResponseBody>(
            HttpRequest<>("player_event/" + data.eventRepetitionUuId + "/ticket/list/"), {*this, take}, {*this, fail})
        .RunInBackground()
        .Send();
}

void ChickenClickerFinishHandler::Show() {
    const auto setUp = [this](Popup_ChickenClickerFinish& popup) {
        // The popup reloads only the board, not the tickets. Its places are worked out from the
        // board member at each call, so they follow a reload.
        popup.Setup(data, leaderboard, tickets,
                    {.places = {*this, [this] { return leaderboard.PlacesOn(board); }},
                     .load = {*this, &Finish::LoadLeaderboard}});
    };
    OpenPopupAsync<Popup_ChickenClickerFinish>("liveops/chickenclicker/Popup_ChickenClickerFinish", {*this, setUp});
}

}  // namespace ChickenClicker
