/*
 * Registers three popups by name and gives the intro its behaviour: Setup hands it a countdown and
 * a callback, and its play button closes the popup and then runs that callback.
 */
#include "liveops/events/orchardguard/RamboPopups.h"

#include "kit/ValueType.h"
#include "liveops/core/BrisquelEventMetaData.h"

namespace Rambo {

const Named<Popup_RamboIntro, GameState> namedIntro("Popup_RamboIntro");
const Named<Popup_RamboFinish, GameState> namedFinish("Popup_RamboFinish");
const Named<Popup_RamboInfo, GameState> namedInfo("Popup_RamboInfo");

void Popup_RamboIntro::Setup(const BrisquelEventMetaData& event, Delegate<> newOpenLobby) {
    openLobby = std::move(newOpenLobby);
    remainedTimePresenter->StartTimer({event, &BrisquelEventMetaData::GetRemainedTime});
}

void Popup_RamboIntro::OnPlayClick() {
    // Closing comes first, so whatever the callback opens is opened after this popup was told to
    // close.
    Close();
    openLobby();
}

void Popup_RamboIntro::Describe(Fields& field) {
    GameState::Describe(field);
    field("remainedTimePresenter", remainedTimePresenter);
    field.Call("OnPlayClick", &Popup_RamboIntro::OnPlayClick);
}

}  // namespace Rambo
