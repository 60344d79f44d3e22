/*
 * Registers the event and links its puzzle with the lobby and the menu. `StandingOf` judges the
 * event from stored data alone. Opening the lobby prepares the puzzle and then sets up the screen,
 * and later changes reach the screen through `UpdateLobby`, provided that it is open.
 */
#include "liveops/events/colororder/MasterMindEventController.h"

#include "liveops/events/colororder/State_MasterMindLobby.h"
#include "liveops/events/common/minigame/MiniGameInvitation.h"
#include "ui/popups/Popup_FetchableWrapper.h"

namespace ColorOrder {

namespace {

const LiveEvent<MasterMindMetaData, MasterMindEventController> masterMind(
    "Zoror3.LiveOps.MasterMind.Data.MasterMindMetaData", "Zoror3.LiveOps.MasterMind.Game.MasterMindEventRoot");

}  // namespace

MasterMindEventController::MasterMindEventController(const MasterMindMetaData& data) : data(data) {}

// Pins that are still being paid for count as pins that the player has.
Standing MasterMindEventController::StandingOf(const MasterMindMetaData& data) {
    const bool hasPins = MasterMindMainHandler::Stored(data).pins > 0 || MasterMindShopHandler::MayBringPins(data);
    // Being finished outweighs any pins that are left, since there is no level to spend them on.
    return StandingOfMiniGame(data, hasPins && !MasterMindMainHandler::IsFinished(data));
}

void MasterMindEventController::OpenLobby() { lobby.Open(); }
Ptr<State_MasterMindLobby> MasterMindEventController::Lobby() const { return lobby.Shown(); }

void MasterMindEventController::SetUpLobby(State_MasterMindLobby& opened) {
    // Comes before `Setup`, so that the screen finds a tray that matches the stored row.
    puzzle.OnLobbyOpened();
    opened.Setup(*this);
}

void MasterMindEventController::UpdateLobby() {
    if (const Ptr<State_MasterMindLobby> shown = Lobby()) shown->UpdateView();
}

void MasterMindEventController::ShowIntro(MenuTurn turn) {
    if (data.IsOver()) return;
    // Holds `turn` by value, because the popup opens asynchronously and may be set up after this
    // method has returned. The turn ends only once the popup is ready.
    const auto setUp = [this, turn](Popup_MiniGameInvitation& popup) {
        popup.Setup(data, {*this, &Event::OpenLobby});
        turn.End();
    };
    OpenPopupAsync<Popup_MiniGameInvitation>("liveops/colororder/Popup_MasterMindIntro", {*this, setUp});
}

}  // namespace ColorOrder
