/*
 * Takes the lobby of a league through its phases: play, the server's count, the claim and the end.
 * CurrentPhase works the phase out anew from the controller, while shownPhase remembers what
 * Refresh last put on the screen; Update compares the two and refreshes or leaves when they
 * differ. Setup has to come first, as it gives the board its delegates and makes the first
 * Refresh. Claiming opens a popup that gets Back as its way out.
 */
#include "liveops/events/league/State_ObjectiveLeagueLobby.h"

#include "foundation/base/AssetReader.h"
#include "kit/Numbers.h"
#include "kit/ValueType.h"
#include "liveops/events/league/LeaguePopups.h"
#include "liveops/events/league/ObjectiveLeagueEventController.h"
#include "ui/level/LevelInfoOpener.h"
#include "ui/popups/Popup_FetchableWrapper.h"
#include "ui/transitions/GameTransitionManager.h"

namespace ObjectiveLeague {

const Named<State_ObjectiveLeagueLobby, GameState> namedLobby("State_ObjectiveLeagueLobby");

void State_ObjectiveLeagueLobby::Setup(ObjectiveLeagueEventController& newLeague) {
    league = newLeague;
    remainedTime->StartTimer({*league, &ObjectiveLeagueEventController::GetRemainedTime});
    leaderboard->Setup({.places = {*league, &ObjectiveLeagueEventController::Places},
                        .load = {*this, &State_ObjectiveLeagueLobby::LoadBoard},
                        .prizeOf = {*league, &ObjectiveLeagueEventController::PrizeOf},
                        .complete = {*this, &State_ObjectiveLeagueLobby::CompleteRow}});
    if (groupRewards) groupRewards->Setup(*league);
    Refresh();
    if (shownPhase == Phase::Over) leaderboard->Load();  // the server finished counting while the lobby opened
}

void State_ObjectiveLeagueLobby::ShowTutorial() {
    // There may be no settings for this look, and the tutorial is of use only while the league can
    // still be played.
    const auto settings = Load<ExternalTutorialSettings>(league->Look("LobbyTutorial"));
    if (settings && CurrentPhase() == Phase::Playing) tutorial.emplace(*settings).TryStartTutorials();
}

// --- What there is to see

State_ObjectiveLeagueLobby::Phase State_ObjectiveLeagueLobby::CurrentPhase() const {
    // The order matters: an unfinished league is Playing whatever the other answers are, and a
    // claim is considered only once no counting time remains.
    if (!league->IsFinished()) return Phase::Playing;
    if (league->GetCalculatingRemainedTime() > TimeSpan()) return Phase::Counting;
    return league->CanClaimEventReward() ? Phase::Claimable : Phase::Over;
}

// Once the server has counted, this lobby closes: it has to be opened anew to get the final board. The server may also
// have counted while the game was in the background.
void State_ObjectiveLeagueLobby::Update() {
    if (!league || CurrentPhase() == shownPhase) return;
    // Refresh overwrites shownPhase, so the old phase has to be read before it.
    const bool wasCounting = shownPhase == Phase::Counting;
    Refresh();
    // From Playing to Counting the lobby stays and swaps the board for the countdown. Leaving
    // Counting closes it, and so does going from Playing straight to Over.
    if (wasCounting || shownPhase == Phase::Over) Back();
}

void State_ObjectiveLeagueLobby::Refresh() {
    const Phase phase = CurrentPhase();
    const bool isCounting = phase == Phase::Counting, canClaim = phase == Phase::Claimable;
    leagueView->Setup(league->Leaderboard().League);
    score->SetText(GroupedText(std::int64_t{league->Score()}));
    leaderboard->SetVisible(!isCounting);
    calculatingBoard->SetActive(isCounting);
    // Refresh also runs after a board load and a claim, so the countdown starts just on entering
    // Counting. The test needs the old shownPhase and has to stay above the line that sets it.
    if (isCounting && shownPhase != phase)
        calculatingRemainedTime->StartTimer({*league, &ObjectiveLeagueEventController::GetCalculatingRemainedTime});
    shownPhase = phase;
    remainedTime->SetVisible(phase == Phase::Playing);
    finished->SetActive(canClaim);
    playButton->SetActive(phase == Phase::Playing);
    // Claim and finish exclude each other, depending on whether there is a box. In the other
    // phases the close button takes their place.
    claimButton->SetActive(canClaim && league->HasEventReward());
    finishButton->SetActive(canClaim && !league->HasEventReward());
    closeButton->SetActive(!canClaim);
}

// The new board may say that the player is out of the league. Then the lobby closes.
void State_ObjectiveLeagueLobby::LoadBoard(const Delegate<ServerRequestingResult>& onDone) {
    const auto show = [this, onDone](ServerRequestingResult result) {
        onDone(result);
        // After a claim the league may no longer be running, but the lobby has to stay for the
        // finish popup.
        if (league->IsRunning() || isClaimed) return Refresh();
        DelayCall(Frames(1), [this] { Back(); });  // the league is still answering, and may end with the lobby
    };
    league->LoadLeaderboard({*this, show});
}

void State_ObjectiveLeagueLobby::CompleteRow(EventBoardRow& row, const BoardPlace& place) const {
    LeagueChangeView& change = *row.GetNode().Find<LeagueChangeView>(Search::Everything);
    // Places with a rank of 0 or below show no league change.
    change.SetVisible(place.rank > 0);
    change.Setup(league->Leaderboard().League, league->GetLeagueChangeAtRank(place.rank));
}

// --- What the player does

void State_ObjectiveLeagueLobby::OnPlayClick() { LevelInfoOpener::TryToOpenLevelInfo({}); }

void State_ObjectiveLeagueLobby::OnClaimClick() {
    // Set before the claim, so that a board answer arriving meanwhile refreshes the lobby instead
    // of closing it.
    isClaimed = true;
    league->ClaimEventReward({*this, &State_ObjectiveLeagueLobby::OpenFinishPopup});
    // Takes over the new phase at once. If the claim has already led to Over, Update would
    // otherwise notice the change and go back before the popup is there.
    Refresh();
}

void State_ObjectiveLeagueLobby::OpenFinishPopup() {
    const Delegate<> leave(*this, &State_ObjectiveLeagueLobby::Back);
    const auto setUp = [this, leave](Popup_ObjectiveLeagueFinish& popup) { popup.Setup(*league, leave); };
    OpenPopupAsync<Popup_ObjectiveLeagueFinish>(league->Look("Popup_ObjectiveLeagueFinish"), {*this, setUp}, leave);
}

void State_ObjectiveLeagueLobby::OnInfoClick() {
    OpenPopupAsync<Popup_ObjectiveLeagueInfo>(league->Look("Popup_ObjectiveLeagueInfo"), {});
}

void State_ObjectiveLeagueLobby::OnLeagueInfoClick() {
    OpenPopupAsync<Popup_ObjectiveLeagueLeagueInfo>(league->Look("Popup_ObjectiveLeagueLeagueInfo"), {});
}

void State_ObjectiveLeagueLobby::Back() { Transitions().GoToLastMap<DarkInTransitionEffect>(); }

// May be asked before the lobby is set up: opening the lobby closes popups, and that may hand over something.
ScreenPlace State_ObjectiveLeagueLobby::ReportedAs() const {
    return league ? ScreenPlace{.port = {league->Stored().name, "Lobby"}} : ScreenPlace();
}

void State_ObjectiveLeagueLobby::Describe(Fields& field) {
    GameState::Describe(field);
    field("leagueView", leagueView);
    field("score", score);
    field("leaderboard", leaderboard);
    field("remainedTime", remainedTime);
    field("calculatingBoard", calculatingBoard);
    field("calculatingRemainedTime", calculatingRemainedTime);
    field("finished", finished);
    field("playButton", playButton);
    field("claimButton", claimButton);
    field("finishButton", finishButton);
    field("closeButton", closeButton);
    field("groupRewards", groupRewards, {.optional = true});
    field.Call("OnPlayClick", &State_ObjectiveLeagueLobby::OnPlayClick);
    field.Call("OnClaimClick", &State_ObjectiveLeagueLobby::OnClaimClick);
    field.Call("OnInfoClick", &State_ObjectiveLeagueLobby::OnInfoClick);
    field.Call("OnLeagueInfoClick", &State_ObjectiveLeagueLobby::OnLeagueInfoClick);
}

}  // namespace ObjectiveLeague
