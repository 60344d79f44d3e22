/*
 * Runs a contest's lobby through its phases: running, calculating and ended. Update compares the
 * contest's phase with the one shown, and on a change it switches the display, loads the board and
 * announces the end. The play button follows CanGoOn, and its click opens the next level or claims
 * the prizes. Setup must come first, since everything else relies on the contest and the menu that
 * it stores.
 */
#include "liveops/events/contest/State_ContestLobby.h"

#include <fmt/format.h>

#include "kit/ValueType.h"
#include "liveops/events/contest/ContestMenu.h"
#include "liveops/events/contest/ContestPopups.h"
#include "shell/framework/Localization.h"
#include "ui/popups/Popup_FetchableWrapper.h"
#include "ui/transitions/GameTransitionManager.h"

namespace Contest {

void State_ContestLobby::Setup(ContestEventController& newContest, ContestMenu& newMenu) {
    contest = newContest;
    menu = newMenu;
    titleText->SetText(contest->Data().title.GetValue());
    remainedTimePresenter->StartTimer({*contest, &ContestEventController::GetRemainedTime});
    // If the time runs out before the phase changes, only the timer disappears. The rest of the
    // waiting display stays until Update notices the new phase.
    calculatingRemainedTime->OnTimerFinished = {*this, [this] { calculatingRemainedTime->SetVisible(false); }};
    playersBoard->Setup({.places = {*this, [this] { return Places(&ContestEventController::Players); }},
                         .load = {*contest, &ContestEventController::LoadBoards},
                         .prizeOf = {*contest, &ContestEventController::PrizeOf}});
    // The phase is remembered here so that the first Update does not take it for a change and
    // announce an end that was already there.
    shownPhase = contest->GetPhase();
    ShowPhase(*shownPhase);
    // The boards are missing if the server finished counting while the lobby was opening, or if a clock that ran ahead
    // was corrected.
    const bool isCurrentBoardMissing = shownPhase == Phase::Running && contest->Players().all.empty();
    if (isCurrentBoardMissing || (shownPhase == Phase::Ended && !contest->CanClaimPrizes())) LoadBoard();
}

// Shows nothing until the final board is loaded: the last board of the running contest must not be taken for it.
BoardPlaces State_ContestLobby::Places(BoardPlaces (ContestEventController::*board)() const) const {
    // Asks the contest and not shownPhase, so the old board is withheld even if Update has not
    // noticed the end yet.
    const bool isFinalBoardMissing = contest->GetPhase() == Phase::Ended && !contest->CanClaimPrizes();
    return isFinalBoardMissing ? BoardPlaces() : ((*contest).*board)();
}

// --- What there is to see

void State_ContestLobby::Update() {
    // Until Setup has run there is no contest to ask.
    if (!contest) return;
    const Phase phase = contest->GetPhase();
    if (shownPhase != phase) {
        shownPhase = phase;
        ShowPhase(phase);
        // While the server counts, the boards are hidden, so loading waits for the next phase.
        if (phase != Phase::Calculating) LoadBoard();
        if (phase == Phase::Ended) menu->AnnounceEnd();
    }
    if (playButton->IsInteractable() != CanGoOn()) playButton->SetInteractable(CanGoOn());
}

bool State_ContestLobby::CanGoOn() const {
    // After the end the button stays disabled until the prizes can be claimed, which also keeps
    // OnPlayClick from asking for them too early.
    return !isBusy && (shownPhase == Phase::Running || (shownPhase == Phase::Ended && contest->CanClaimPrizes()));
}

void State_ContestLobby::ShowPhase(Phase phase) {
    const bool isCalculating = phase == Phase::Calculating;
    boards->SetActive(!isCalculating);
    calculating->SetActive(isCalculating);
    calculatingRemainedTime->SetVisible(isCalculating);
    if (isCalculating)
        calculatingRemainedTime->StartTimer({*contest, &ContestEventController::GetCalculatingRemainedTime});
    // The time left matters only while the contest runs. While the server counts, the other timer
    // takes its place.
    remainedTimePresenter->SetVisible(phase == Phase::Running);
    playText->SetText(phase == Phase::Ended ? Localized(fmt::format("{}/UI/Finish", contest->Data().Rules().name))
                                            : Localized("UI/LevelInfo/Play"));
}

// The play button is not touched here, because Update sets it from CanGoOn, which looks at isBusy
// too.
void State_ContestLobby::SetBusy(bool value) {
    isBusy = value;
    infoButton->SetInteractable(!isBusy);
    closeButton->SetInteractable(!isBusy);
}

// --- What the player does

void State_ContestLobby::OnPlayClick() {
    if (shownPhase == Phase::Running) return menu->OpenNextLevel();
    // The button is enabled in just two phases, so a click outside the running one means the end.
    // Back is handed over to leave the lobby afterwards.
    contest->ClaimPrizes({*this, &State_ContestLobby::Back});
}

void State_ContestLobby::OnInfoClick() {
    OpenPopupAsync<Popup_ContestInfo>(contest->Look("Popup_ContestInfo"),
                                      {*this, [this](Popup_ContestInfo& popup) { popup.Setup(*contest); }});
}

void State_ContestLobby::Back() {
    if (!isBusy) Transitions().GoToLastMap<DarkInTransitionEffect>();
}

void State_ContestLobby::Describe(Fields& field) {
    GameState::Describe(field);
    field("titleText", titleText);
    field("remainedTimePresenter", remainedTimePresenter);
    field("boards", boards);
    field("playersBoard", playersBoard);
    field("calculating", calculating);
    field("calculatingRemainedTime", calculatingRemainedTime);
    field("playButton", playButton);
    field("playText", playText);
    field("infoButton", infoButton);
    field("closeButton", closeButton);
    field.Call("OnPlayClick", &State_ContestLobby::OnPlayClick);
    field.Call("OnInfoClick", &State_ContestLobby::OnInfoClick);
}

}  // namespace Contest
