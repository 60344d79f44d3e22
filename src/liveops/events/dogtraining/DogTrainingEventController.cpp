/*
 * Leads the player through the dog training event: introduction, lobby, levels and the reward for
 * each stage. The stages hold the progress, and the active stage with its wins decides which board
 * comes next. Entering the lobby reports progress, and once the lobby is seen it either offers a
 * waiting reward or starts the tutorial. A level is checked twice, when its information opens and
 * again when it starts, because the event can end in between.
 */
#include "liveops/events/dogtraining/DogTrainingEventController.h"

#include <fmt/format.h>

#include "analytics/AnalyticsManager.h"
#include "analytics/LevelInfoEvents.h"
#include "economy/GameProfiler.h"
#include "foundation/base/AssetReader.h"
#include "liveops/events/dogtraining/DogTrainingGameplayState.h"
#include "liveops/events/dogtraining/DogTrainingLiveOpsLogTag.h"
#include "liveops/events/dogtraining/DogTrainingPopups.h"
#include "liveops/events/dogtraining/lobby/State_DogTrainingLobby.h"
#include "shell/framework/Localization.h"
#include "ui/level/Popup_LevelInfo.h"
#include "ui/popups/Popup_ConfirmBox.h"
#include "ui/popups/Popup_FetchableWrapper.h"
#include "ui/rewards/RewardGiving.h"

namespace DogTraining {

namespace {

const LiveEvent<DogTrainingEventMetaData, DogTrainingEventController> dogTraining(
    "Zoror3.LiveOps.DogTraining.Data.DogTrainingEventMetaData", "Zoror3.LiveOps.DogTraining.Game.DogTrainingEventRoot");
const Named<DogTrainingLiveOpsLogTag, LogTag> namedTag("Zoror3.LiveOps.DogTraining.DogTrainingLiveOpsLogTag");

int PassedLevelsCount() { return Profile().LastUnlockedLevel(); }

bool IsInSchoolLevel() { return bool(As<DogTrainingGameplayState>(GameManager::Instance()->CurrentState())); }

ExternalTutorialSettings LobbyTutorial() {
    const auto settings = Load<ExternalTutorialSettings>("liveops/dogtraining/LobbyTutorial");
    // Without the asset the tutorial gets default settings, so the controller can still be built.
    return settings ? *settings : ExternalTutorialSettings();
}

}  // namespace

std::string DogTrainingSpecificLevelEntriesAnalyticsHandler::GetSpecificCategoryName() const {
    // Each stage has its own category, such as "DogTraining_2" for stage 2.
    return fmt::format("DogTraining_{}", stage);
}

// Levels outside the event are kept out of this category.
bool DogTrainingSpecificLevelEntriesAnalyticsHandler::ShouldSendEvent() const { return IsInSchoolLevel(); }

DogTrainingEventController::DogTrainingEventController(const DogTrainingEventMetaData& data)
    : data(data),
      key("DogTraining_" + data.GetId()),
      levels(PassedLevelsCount(), data.GetId()),
      stages(data),
      tutorial(LobbyTutorial()) {}

Standing DogTrainingEventController::StandingOf(const DogTrainingEventMetaData& data) {
    // This is asked first, so a player who has not passed a level yet gets NotYet whatever the
    // stages say.
    if (PassedLevelsCount() < 1) return Standing::NotYet;
    return DogTrainingStagesHandler::AreAllClaimed(data) ? Standing::Done : Standing::Playing;
}

void DogTrainingEventController::Introduce(MenuTurn turn) {
    if (!CanPlay()) return;
    const auto setUp = [this, turn](Popup_DogTrainingIntro& popup) {
        popup.Setup({*this, &School::EnterLobby}, data);
        // The turn ends as soon as the popup is set up, and does not wait for the player's answer.
        turn.End();
    };
    OpenPopupAsync<Popup_DogTrainingIntro>("liveops/dogtraining/Popup_DogTrainingIntro", {*this, setUp});
}

// --- The lobby

void DogTrainingEventController::EnterLobby() {
    lobby.Open();
    ReportProgress();
}

// Reports one thing at a time: first that the player takes part, and later the last stage that he has passed.
void DogTrainingEventController::ReportProgress() const {
    const PersistentBool isStartSent(key + "_Is_Analytics_For_Event_Started_Sent");
    const PersistentInt lastSentStage(key + "_Analytics_Last_Send_Passed_Stage_Index");
    const int passed = stages.LastPassedIndex();
    // If stage 0 is already passed at the first visit, only the start is sent, and the next visit
    // sends "DogTraining:StagePassed:0". If stages 1 and 2 are then passed between two visits,
    // only stage 2 is reported.
    if (!isStartSent.Get()) {
        isStartSent.Set(true);
        AnalyticsManager::SendEvent(Fact("DogTraining:EventStart"));
    } else if (passed >= 0 && passed != lastSentStage.Get(-1)) {
        lastSentStage.Set(passed);
        AnalyticsManager::SendEvent(Fact(fmt::format("DogTraining:StagePassed:{}", passed)));
    }
}

void DogTrainingEventController::SetUpLobby(State_DogTrainingLobby& opened) { opened.Setup(*this); }

void DogTrainingEventController::OnLobbySeen() {
    // A waiting reward goes before the tutorial, which gets its chance when the lobby is seen with
    // nothing to hand over.
    if (!stages.IsRewardWaiting()) return tutorial.TryStartTutorials();
    const char* const message =
        stages.AreAllPassed() ? "UI/DogTraining/DogTrainingAllStagesPassed" : "UI/DogTraining/DogTrainingStagePassed";
    // The stage is fixed when the message opens, so confirming gives the reward that was
    // announced.
    const auto give = [this, stage = stages.LastPassedIndex()] { GiveReward(stage); };
    Popup_ConfirmBox::Tell(Localized(message), {*this, give});
}

void DogTrainingEventController::GiveReward(int index) {
    const DogTrainingStage& stage = stages.Stages()[index];
    // Keeps a reward from being given again if it was claimed in the meantime.
    if (stage.IsRewardClaimed()) return;
    const ResourcePlace from({"DogTraining"});
    // The claimed mark is handed over together with the rewards, and the lobby moves on through
    // ShowNextStage.
    Rewards::Give(stage.config.Rewards(), {stage.isRewardClaimed.To(true)}, {*this, &School::ShowNextStage},
                  {.delayBeforeClosing = 1});
}

void DogTrainingEventController::ShowNextStage() {
    // The player may have left the lobby by now, and then there is nothing to move.
    if (const Ptr<State_DogTrainingLobby> shown = lobby.Shown()) shown->GoToActiveStage();
}

void DogTrainingEventController::OpenFinalPrizes() {
    const auto setUp = [this](Popup_DogTrainingFinalPrizes& popup) {
        // The final prizes are the rewards of the last stage, so the data must have at least one
        // stage.
        popup.Setup(data.stagesConfigs.back().Rewards(), data);
    };
    OpenPopupAsync<Popup_DogTrainingFinalPrizes>("liveops/dogtraining/Popup_DogTrainingFinalPrizes", {*this, setUp});
}

// --- Its levels

Ptr<BoardConfig> DogTrainingEventController::CurrentBoard() const {
    // The stage gives the difficulty and its wins give the place within it, so a win leads to
    // another board. Nothing is remembered between calls: the level works out its board anew, and
    // gets the one from the information popup as long as stage and wins are unchanged.
    const DogTrainingStage& stage = stages.Active();
    return levels.GetBoardAsset(stage.config.levelsDifficulty, stage.WinsCount()).Load();
}

void DogTrainingEventController::OpenLevelInfo(Delegate<> onPurchase) {
    const Ptr<BoardConfig> board = CurrentBoard();
    // If the event cannot be played or the board does not load, the click has no effect.
    if (!CanPlay() || !board) return;
    DebugPro::LogInfo<DogTrainingLiveOpsLogTag>(" Selected Level: " + board->name);
    GameManager::Instance()->OpenPopup<Popup_LevelInfo>(*board, stages.Active().WinsCount(), std::move(onPurchase),
                                                        Delegate<>(*this, &School::EnterGameplayState));
}

// The event may have ended while the player was looking at the level's information. Then the level does not start, and
// costs no life.
void DogTrainingEventController::EnterGameplayState() {
    if (!CanPlay()) {
        // The level's information is closed first, so that the message does not open on top of it.
        GameManager::Instance()->ClosePopup(true);
        return Popup_ConfirmBox::Tell(Localized("DogTraining/Over"));
    }
    EventLevel::Open<DogTrainingGameplayState>("liveops/dogtraining/DogTrainingGameplayState",
                                               {*this, &School::SetUpLevel});
    AnalyticsManager::SendEvent(AnalyticsData_LevelInfo_Start());
}

bool DogTrainingEventController::SetUpLevel(DogTrainingGameplayState& level) {
    const Ptr<BoardConfig> board = CurrentBoard();
    // The stages get a way to ask whether the current state is still a level of this event.
    stages.BeginLevel({*this, &IsInSchoolLevel});
    // Without a board the result is false, and the level's own Setup is not called.
    return board && level.Setup(*this, *board, stages.Active().WinsCount());
}

}  // namespace DogTraining
