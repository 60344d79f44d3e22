/*
 * Registers three popups by name and holds the behaviour of two of them. The intro needs its
 * delegate from Setup before the click that calls it, and the result popup is filled once from an
 * Income.
 */
#include "liveops/events/pursuit/MissionPursuitPopups.h"

#include "kit/ValueType.h"

namespace MissionPursuit {

const Named<Popup_MissionPursuitIntro, GameState> namedIntro("Popup_MissionPursuitIntro");
const Named<Popup_MissionPursuitInfo, GameState> namedInfo("Popup_MissionPursuitInfo");
const Named<Popup_MissionPursuitPassiveTasksResult, GameState> namedResult("Popup_MissionPursuitPassiveTasksResult");

void Popup_MissionPursuitIntro::OnOpenLobbyClick() {
    // The intro is closed before the lobby is asked for.
    Close();
    openLobby();
}

void Popup_MissionPursuitIntro::Describe(Fields& field) {
    GameState::Describe(field);
    field.Call("OnOpenLobbyClick", &Popup_MissionPursuitIntro::OnOpenLobbyClick);
}

void Popup_MissionPursuitPassiveTasksResult::Setup(Income income) {
    // A part with nothing to show is hidden: 5 badges and 0 dices leave only the badges visible.
    badges->SetActive(income.badges > 0);
    badgesText->SetText(std::to_string(income.badges));
    dices->SetActive(income.dices > 0);
    dicesText->SetText(std::to_string(income.dices));
}

void Popup_MissionPursuitPassiveTasksResult::Describe(Fields& field) {
    GameState::Describe(field);
    field("badges", badges);
    field("badgesText", badgesText);
    field("dices", dices);
    field("dicesText", dicesText);
}

}  // namespace MissionPursuit
