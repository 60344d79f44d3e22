/*
 * Runs the quest from its intro to its prize. The result of a level changes the stored run and
 * leaves a pending state, which the lobby is given when it opens and which decides what it plays.
 * Reaching the last step leaves Completed, which stays until the prize is claimed; giving up a
 * level leaves FinalLose, which stays until the lobby is left. Both ways out drop the competition,
 * and a new run can only start once there is none. Stored values that depend on each other change
 * within one Together.
 */
#include "liveops/events/swampquest/SwampQuestEventController.h"

#include "economy/SelectableReward.h"
#include "foundation/base/KeyValueStore.h"
#include "foundation/platform/DeviceService.h"
#include "liveops/events/common/SendOnce.h"
#include "liveops/events/swampquest/Popup_SwampIntro.h"
#include "liveops/events/swampquest/Popup_SwampMainMenu.h"
#include "liveops/events/swampquest/lobby/State_SwampQuestLobby.h"
#include "shell/framework/Localization.h"
#include "ui/popups/Popup_ConfirmBox.h"
#include "ui/popups/Popup_FetchableWrapper.h"
#include "ui/rewards/RewardGiving.h"
#include "ui/rewards/RewardScenarioPlayer.h"

namespace SwampQuest {

using enum SwampQuestOpenLobbyState;

namespace {

const LiveEvent<SwampQuestEventMetaData, SwampQuestEventController> swampQuest(
    "Zoror3.LiveOps.SwampQuest.Data.SwampQuestEventMetaData", "Zoror3.LiveOps.SwampQuest.Game.SwampQuestEventRoot",
    {.claimed = Claimed::AtOnce});

void Together(const std::function<void()>& change) { KeyValues().Together(change); }
bool IsOnline() { return ServiceLocator::Find<Device>().IsOnline(); }

// Throws while the constructor is still binding its first member, so that neither the stored
// values nor the competition are built from numbers that fail the check.
const SwampQuestEventMetaData& Checked(const SwampQuestEventMetaData& data) {
    data.swampQuestCompetitionCompetitionConfig.ThrowIfUnsound();
    return data;
}

}  // namespace

SwampQuestEventController::SwampQuestEventController(const SwampQuestEventMetaData& data) : data(Checked(data)) {
    SendOnce(stored.key + "_IS_FIRST_TIME_EVENT_ACTIVATION_ANALYTICS_SENT", Fact("SwampQuest:EventActivation"));
    EndRunIfAcross();  // newer data may have fewer stones
}

// Needs only the stored values, not a running controller. The order counts: a prize that was given
// means Done even while the event runs, and a prize that still waits is Owed even after the event
// has ended.
Standing SwampQuestEventController::StandingOf(const SwampQuestEventMetaData& data) {
    const SwampQuestProfiler stored(data);
    if (stored.isPrizeGiven.Get()) return Standing::Done;
    if (stored.PendingState() == Completed) return Standing::Owed;
    return data.HasEnded() ? Standing::Done : Standing::Playing;
}

// --- The run

void SwampQuestEventController::Join() {
    if (!CanStart()) return;
    AnalyticsManager::SendEvent(Fact("SwampQuest:JoinEvent:"));
    OpenPopupAsync<Popup_SwampMainMenu>("liveops/swampquest/Popup_SwampMainMenu",
                                        {*this, [this](Popup_SwampMainMenu& popup) { popup.Setup(*this); }},
                                        {*this, &Quest::StartCompetitionRun});
}

void SwampQuestEventController::StartCompetitionRun() {
    // Keeps a second call from replacing a competition that is under way. If the event ended while
    // the popup was open, nothing is created, and OpenLobby returns at once for lack of a
    // competition.
    if (CanStart())
        Together([this] {
            competition.CreateCompetition();
            stored.winStreakCount.Set(0);
            stored.isGameActive.Set(true);
            // Has the same key as the Often::Once of the intro task, so a run that was started
            // from the button marks the intro as well.
            stored.isIntroShown.Set(true);
        });
    OpenLobby({});
}

void SwampQuestEventController::CountWin() {
    if (!stored.isGameActive.Get()) return;
    Together([this] {
        const int wins = stored.winStreakCount.Get() + 1;
        stored.winStreakCount.Set(wins);
        competition.ApplyPlayerStep(wins);
        // Has to come before EndRunIfAcross, which replaces it with Completed on the last step.
        // With 7 steps, the seventh win writes AfterStepWin and then Completed; the other way
        // round, the prize would not be Owed.
        stored.ToPending(AfterStepWin).Write();
        EndRunIfAcross();
    });
    wasNewsShown = false;
}

// Called after each counted win and when the controller is made. Ending the run clears
// isGameActive, so a further call does nothing.
void SwampQuestEventController::EndRunIfAcross() {
    if (!stored.isGameActive.Get() || !competition.IsCompetitionCompleted()) return;
    Together([this] {
        stored.isGameActive.Set(false);
        stored.ToPending(Completed).Write();
    });
}

void SwampQuestEventController::LoseRun() {
    if (!stored.isGameActive.Get()) return;
    Together([this] {
        stored.isGameActive.Set(false);
        // The competition is kept for now, because the lobby still needs its step and its
        // participants to show the loss. Until EndLostRun drops it, CanStart is false and the new
        // run is not yet offered.
        stored.ToPending(FinalLose).Write();
    });
    wasNewsShown = false;
    isNewRunOffered = true;
}

void SwampQuestEventController::EndLostRun() {
    if (stored.PendingState() != FinalLose) return;
    Together([this] {
        competition.ResetCompetition();
        stored.ToPending(None).Write();
    });
}

void SwampQuestEventController::ClaimPrize(Delegate<> onShown) {
    // Once None has been stored, a repeated claim ends here.
    if (stored.PendingState() != Completed) return;
    const SelectableReward prize{"CoinReward", competition.GetSelectedReward()};
    const ResourcePlace from({"SwampQuest"});
    AnalyticsManager::SendEvent(Fact("SwampQuest:WinEvent"));
    Rewards::Give(*prize.GetReward(), {stored.isPrizeGiven.To(true), stored.ToPending(None), competition.ToReset()},
                  std::move(onShown), {.isPurchase = true});  // for its title: "Thank you!"
}

// The stones that the player has passed, and the one that he stands on. After the end, they are only at stake if one
// more win takes him across.
int SwampQuestEventController::StonesAtStake() const {
    // With 7 steps and 5 of them won, 6 stones are at stake. After the event's end that gives 0,
    // because 6 is below 7; with 6 won it is 7, and the warning remains.
    const int stones = competition.GetCurrentPlayerStep() + 1;
    const bool isTooLate = data.IsOver() && stones < competition.GetStepsCount();
    return stored.isGameActive.Get() && !isTooLate ? stones : 0;
}

// --- The way in

void SwampQuestEventController::OpenEntryPoint() {
    if (competition.HasCompetition())
        OpenLobby({});
    else
        OpenIntro({});
}

void SwampQuestEventController::PlayStory(MenuTurn turn) {
    if (!CanStart()) return;
    MapScenarios::PlayOrGoOn({"liveops/swampquest/stories/intro"}, {*this, [this, turn] { OpenIntro(turn); }});
}

void SwampQuestEventController::OpenIntro(MenuTurn turn) {
    const auto setUp = [this, turn](Popup_SwampIntro& popup) {
        popup.Setup(*this);
        // Whichever way the intro was opened, it uses up the offer of a new run, so newRunTask
        // does not open it again.
        isNewRunOffered = false;
        turn.End();
    };
    OpenPopupAsync<Popup_SwampIntro>("liveops/swampquest/Popup_SwampIntro", {*this, setUp});
}

// While the device is offline, the news stays pending and the lobby becomes due later. As
// wasNewsShown is not stored, a prize or a loss that is still pending opens the lobby again after
// a restart.
bool SwampQuestEventController::IsLobbyDue() const {
    return HasNews() && !wasNewsShown && competition.HasCompetition() && IsOnline();
}

void SwampQuestEventController::OpenLobby(MenuTurn turn) {
    if (!competition.HasCompetition()) return;
    if (IsOnline()) return lobby.Open(std::move(turn));
    const Popup_ConfirmBox::ConfirmPopupTexts texts{Localized("SwampQuest/Message/InternetIsNotConnect"),
                                                    Localized("UI/General/Again"), Localized("UI/General/Cancel")};
    const auto answer = [this](bool triesAgain) {
        if (triesAgain) OpenLobby({});
    };
    GameManager::Instance()->OpenPopup<Popup_ConfirmBox>(texts, true, Delegate<bool>(*this, answer));
}

// A won step counts as seen once the lobby opens. A prize waits until it is taken, a loss until the player has seen it.
void SwampQuestEventController::SetUpLobby(State_SwampQuestLobby& opened) {
    // Read before it is cleared below, because the lobby still has to be told about the won step.
    const SwampQuestOpenLobbyState state = stored.PendingState();
    if (state == AfterStepWin) stored.ToPending(None).Write();
    wasNewsShown = true;
    opened.Setup(*this, state);
}

// --- For developers

void SwampQuestEventController::Debug_WinStep() {
    CountWin();
    OpenLobby({});
}

void SwampQuestEventController::Debug_LoseStep() {
    LoseRun();
    OpenLobby({});
}

}  // namespace SwampQuest
