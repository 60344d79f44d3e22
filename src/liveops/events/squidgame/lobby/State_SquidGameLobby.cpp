/*
 * Keeps the lobby's view in line with the event controller. Setup connects the two and draws once;
 * after that, a change or the passing of a second just sets a flag, and LateUpdate redraws at most
 * once per frame, however many changes came in. UpdateView works everything out anew from the
 * controller, so it can run at any time after Setup.
 */
#include "liveops/events/squidgame/lobby/State_SquidGameLobby.h"

#include <algorithm>
#include <fmt/format.h>

#include "kit/Numbers.h"
#include "kit/Type.h"
#include "kit/ValueType.h"
#include "shell/framework/GameManager.h"
#include "ui/transitions/GameTransitionManager.h"

namespace SquidGame {

const Named<State_SquidGameLobby, GameState> named("State_SquidGameLobby");

void State_SquidGameLobby::Setup(SquidGameEventController& newSurvival) {
    survival = newSurvival;
    changed = survival->OnChanged.Connect(*this, &State_SquidGameLobby::MarkDirty);
    remainedTime->StartTimer({*survival, &SquidGameEventController::GetRemainedTime});
    // Filled up with zeros to three digits: 7 reads "007", while 1234 keeps its four.
    playerNumberText->SetText(fmt::format("{:03}", survival->Stored().playerNumber.Get()));
    // The course must know where the player was last seen before UpdateView tells it where he is
    // now.
    course->Setup(survival->Stored().lastShownSpot);
    UpdateView();
}

void State_SquidGameLobby::Start() { StartRoutine(UpdateEachSecond()); }

// Nothing tells when a price or the result of a payment arrives. The time is unknown again whenever the player comes
// back to the game.
Routine State_SquidGameLobby::UpdateEachSecond() {
    constexpr int AskingInterval = 10;
    for (int second = 1;; ++second) {
        co_await Seconds(1);
        // Counting starts at 1, so the server is first asked after ten seconds and not at once.
        // The view is refreshed each second all the same.
        if (second % AskingInterval == 0) survival->AskServerAgain();
        MarkDirty();
    }
}

void State_SquidGameLobby::LateUpdate() {
    // The flag is cleared before the update runs, so a change reported during UpdateView is not
    // lost but drawn at the next LateUpdate.
    if (std::exchange(dirty, false)) UpdateView();
}

void State_SquidGameLobby::UpdateView() {
    const PlayerStatus status = survival->GetPlayerStatus();
    const int step = survival->CurrentStep();
    panel->SetActive(status != PlayerStatus::Waiting);
    for (const Ref<SquidGameLobbyPanel>& content : panels) {
        const bool isShown = content->IsFor(status, step == survival->LastStep());
        content->SetVisible(isShown);
        // Hidden panels are not filled and may hold old content, which is replaced here once they
        // are shown again.
        if (isShown) content->Show(*survival);
    }
    ShowPlayer(status);
    playButton->SetActive(survival->CanPlay());
    participantsText->SetText(std::to_string(survival->Participants()));
    participantsLoading->SetActive(survival->IsLoadingParticipants());
    grandPrizeText->SetText(GroupedText(std::int64_t(survival->GetCurrentStep().grandPrize)));
    // The last icon also serves for later steps: with 3 icons, step 4 gives min(4, 2) = 2.
    const int pot = std::min(step, int(std::ssize(grandPrizeIcons)) - 1);
    for (int i = 0; i < std::ssize(grandPrizeIcons); ++i) grandPrizeIcons[i]->SetActive(i == pot);
    // No index equals -1, so no icon is active before the player has voted, whatever number is
    // stored.
    const int vote = survival->Stored().voted.Get() ? survival->Stored().vote.Get() : -1;
    for (int i = 0; i < std::ssize(votes); ++i) votes[i]->SetActive(i == vote);
}

// A player who is out has missed the next pad.
void State_SquidGameLobby::ShowPlayer(PlayerStatus status) {
    const int boards = static_cast<int>(survival->GetCurrentStep().boards.size());
    const int won = std::clamp(survival->Stored().currentBoard.Get(), 0, boards);
    const bool isOut = status == PlayerStatus::Out || status == PlayerStatus::OutForGood;
    const bool isAcross = survival->Stored().stepCompleted.Get();
    // With 5 boards and 2 won, he stands at 2, lies in the water at 3 when out, or is on the far
    // bank at 6 once the step is completed. Being out is checked first and so outweighs a
    // completed step, and the minimum keeps a fall among the pads.
    const int now = isOut ? std::min(won + 1, boards) : isAcross ? boards + 1 : won;
    course->Show({survival->CurrentStep(), now, isOut}, boards);
}

// --- Taps

void State_SquidGameLobby::OnPlayClick() {
    // Without a life, the tap counts as one on the life display, and the level info stays closed.
    if (!lobbyHud->HasLife()) return lobbyHud->OnLifeClick();
    survival->Screens().OpenLevelInfo({*lobbyHud, &LobbyHud::ShowAmounts});
}

void State_SquidGameLobby::Back() { Transitions().GoToLastMap<DarkInTransitionEffect>(); }

void State_SquidGameLobby::Describe(Fields& field) {
    GameState::Describe(field);
    field("lobbyHud", lobbyHud);
    field("course", course);
    field("panel", panel);
    field("panels", panels);
    field("remainedTime", remainedTime);
    field("playerNumberText", playerNumberText);
    field("participantsText", participantsText);
    field("participantsLoading", participantsLoading);
    field("grandPrizeText", grandPrizeText);
    field("grandPrizeIcons", grandPrizeIcons);
    field("votes", votes);
    field("playButton", playButton);
    field.Call("OnPlayClick", &State_SquidGameLobby::OnPlayClick);
    field.Call("OnInfoClick", &State_SquidGameLobby::OnInfoClick);
    field.Call("OnGrandPrizeClick", &State_SquidGameLobby::OnGrandPrizeClick);
    field.Call("OnParticipantsClick", &State_SquidGameLobby::OnParticipantsClick);
}

}  // namespace SquidGame
