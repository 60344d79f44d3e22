/*
 * Decides what the race opens in the main menu, after a tap or by itself. A menu task pairs a
 * condition with a method that shows something, while the intro checks its conditions in
 * ShowIntro. The MenuTurn that such a method gets travels with the callbacks, and is ended when
 * the popup is set up or goes on after the claim. A tap has no turn and passes an empty one.
 */
#include "liveops/events/racing/RacingMainMenuHandler.h"

#include "liveops/events/racing/Popup_RacingFinishEvent.h"
#include "liveops/events/racing/Popup_RacingStartNewStage.h"
#include "liveops/events/racing/RacingEventController.h"
#include "ui/popups/Popup_FetchableWrapper.h"
#include "ui/rewards/RewardScenarioPlayer.h"

namespace Racing {

RacingMainMenuHandler::RacingMainMenuHandler(RacingEventController& race)
    : race(race),
      button(MainMenuButtonsSettings::Racing, race.Look("MainMenuButton"),
             {race.stages, &RacingStageHandler::GetRemainedTime}, {*this, &Handler::OnButtonClick}),
      intro(MainMenuTasksPriorities::RacingMainMenuIntroPopupTask,
            Often::Once(race.stored.key + "_Racing_MainMenuHandlerPresentation_IsIntroPresented"),
            {*this, &Handler::ShowIntro}) {}

// --- Stages

void RacingMainMenuHandler::OfferStage(StageOffer offer, const MenuTurn& turn) {
    const auto setUp = [this, offer, turn](Popup_RacingStartNewStage& popup) {
        popup.Setup(race, offer);
        // Cleared only when the popup is there, so a loss whose popup did not open is still to be
        // shown.
        if (offer == StageOffer::AfterLose) race.stored.shouldShowLosePopup.Set(false);
        turn.End();
    };
    OpenPopupAsync<Popup_RacingStartNewStage>(race.Look("Popup_RacingStartNewStage"), {*this, setUp});
}

void RacingMainMenuHandler::OnButtonClick() {
    const RacingStageHandler& stages = race.stages;
    const bool isConnected = stages.server.IsConnected();
    if (isConnected && stages.IsOver()) return ShowEnd({});
    // The lobby opens even offline if a prize waits or a stage runs. The offers below need a
    // connection.
    if (stages.CheckAnyClaimableStage() || stages.State() == StageState::StageStarted) return race.lobby.OpenLobby();
    if (!isConnected) return OfferStage(StageOffer::NoConnection);
    if (stages.State() == StageState::StageLost) return race.lobby.OpenLobby();
    // Started and lost stages have returned above, so what is not idle here is a won stage.
    OfferStage(stages.State() == StageState::StageIdle ? StageOffer::Intro : StageOffer::NextStage);
}

bool RacingMainMenuHandler::IsLostStageDue() const {
    return race.stages.server.IsConnected() && race.stages.ShouldShowLosePopup();
}

void RacingMainMenuHandler::ShowLostStage(MenuTurn turn) { OfferStage(StageOffer::AfterLose, turn); }

void RacingMainMenuHandler::ShowIntro(MenuTurn turn) {
    const RacingStageHandler& stages = race.stages;
    // StartStage leaves StageIdle for good, so a player who has begun a stage gets no
    // introduction.
    if (!stages.server.IsConnected() || stages.State() != StageState::StageIdle || !stages.CanStart()) return;
    const Delegate<> invite(*this, [this, turn] { OfferStage(StageOffer::Intro, turn); });
    if (!race.rules.beginsWithStory) return invite();
    MapScenarios::PlayOrGoOn({race.Look("stories/intro")}, invite);
}

// If the offer had to wait for a connection, the player may have begun the next stage by himself, and lost it.
bool RacingMainMenuHandler::IsNextStageDue() const {
    const bool isWon = race.stages.State() == StageState::StageWon;
    // CanStart is false while a prize can be claimed, so this offer waits for the claim, although
    // both flags are set together.
    return shouldOfferNextStage && isWon && race.stages.server.IsConnected() && race.stages.CanStart();
}

void RacingMainMenuHandler::ShowNextStage(MenuTurn turn) {
    shouldOfferNextStage = false;
    OfferStage(StageOffer::NextStage, turn);
}

// --- The prize

void RacingMainMenuHandler::StartRewardsClaimTask() {
    // Both flags live in memory only. If the game restarts before the claim, the button still
    // leads to the lobby while the prize waits.
    shouldClaim = true;
    shouldOfferNextStage = true;
}

bool RacingMainMenuHandler::IsClaimDue() const {
    return shouldClaim && race.stages.server.IsConnected() && race.stages.CheckAnyClaimableStage();
}

void RacingMainMenuHandler::Claim(MenuTurn turn) {
    // Cleared first, because ClaimRewards calls back at once if it finds no rewards.
    shouldClaim = false;
    race.stages.ClaimRewards({*this, [turn] { turn.GoOn(); }});
}

// --- The end

// A player who never raced is not told.
bool RacingMainMenuHandler::IsEndDue() const {
    return race.stored.firstStageStartTime.Get() > 0 && race.stages.server.IsConnected() && race.stages.IsOver() &&
           !race.stored.isEventFinished.Get();
}

void RacingMainMenuHandler::ShowEnd(MenuTurn turn) {
    const auto setUp = [this, turn](Popup_RacingFinishEvent& popup) {
        popup.Setup(race);
        // The race is finished only once its popup has come, and after Setup has read it.
        race.Finish();
        turn.End();
    };
    OpenPopupAsync<Popup_RacingFinishEvent>(race.Look("Popup_RacingFinishEvent"), {*this, setUp});
}

}  // namespace Racing
