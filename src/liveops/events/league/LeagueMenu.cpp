#include "liveops/events/league/LeagueMenu.h"

#include "liveops/events/league/ObjectiveLeagueEventController.h"
#include "liveops/events/league/Popup_ObjectiveLeagueIntro.h"
#include "liveops/events/league/State_ObjectiveLeagueLobby.h"
#include "ui/popups/Popup_FetchableWrapper.h"
#include "ui/rewards/RewardScenarioPlayer.h"

namespace ObjectiveLeague {

LeagueMenu::LeagueMenu(ObjectiveLeagueEventController& league)
    : league(league),
      lobby(league.Look("State_ObjectiveLeagueLobby"),
            {*this, [&league](State_ObjectiveLeagueLobby& screen) { screen.Setup(league); }},
            {*this, [this] { lobby.Shown()->ShowTutorial(); }}),
      story(MainMenuTasksPriorities::ObjectiveLeagueIntroTask, Often::Once(league.Stored().isScenarioPlayedKey),
            {*this, &LeagueMenu::PlayStory}) {
    PlaceButton();
}

// Once a league has ended, there is nothing to show to a player who has not joined, even if the server is still being
// asked about other phones.
void LeagueMenu::PlaceButton() {
    const bool isWanted = !league.Data().HasEnded() || league.Stored().isJoined.Get() || league.CanJoin();
    if (!isWanted) return button.reset();
    if (button) return;
    button.emplace(league.Data().Look().buttonPlace, league.Look("MainMenuButton"),
                   Question<TimeSpan>(league, &ObjectiveLeagueEventController::GetRemainedTime),
                   Delegate<>(*this, [this] { OpenEventPopup(); }), Question<bool>(*this, &LeagueMenu::HasNews));
}

void LeagueMenu::OpenEventPopup(const MenuTurn& turn) {
    if (!league.Stored().isJoined.Get()) return OpenIntro(turn);
    league.LoadLobby({*this, [this, turn] { lobby.Open(turn); }});
}

// For a player who has joined already, the story leads to the lobby. It has been told even if the lobby cannot load.
void LeagueMenu::PlayStory(MenuTurn turn) {
    if (league.IsFinished()) return;
    const auto goOn = [this, turn] {
        if (league.Stored().isJoined.Get()) league.Stored().isScenarioPlayed.Set(true);
        OpenEventPopup(turn);
    };
    MapScenarios::PlayOrGoOn(league.Data().introScenario, {*this, goOn});
}

bool LeagueMenu::IsJoiningDue() const { return league.Stored().isScenarioPlayed.Get() && league.CanJoin(); }

void LeagueMenu::OpenIntro(MenuTurn turn) {
    const auto setUp = [this, turn](Popup_ObjectiveLeagueIntro& popup) {
        introPopup = popup;
        popup.Setup(league);
        turn.End();
    };
    OpenPopupAsync<Popup_ObjectiveLeagueIntro>(league.Look("Popup_ObjectiveLeagueIntro"), {*this, setUp});
}

void LeagueMenu::Join() { league.Join({*this, &LeagueMenu::OnJoined}); }

void LeagueMenu::OnJoined() {
    if (introPopup) introPopup->Close();
    if (league.IsRunning()) OpenEventPopup();
}

bool LeagueMenu::HasNews() const {
    const bool isCounted = league.IsFinished() && league.GetCalculatingRemainedTime() <= TimeSpan();
    return league.CanJoin() || (league.IsRunning() && league.Stored().isJoined.Get() && isCounted);
}

}  // namespace ObjectiveLeague
