#include "social/view/challenge/NeighborhoodChallengeGameplayState.h"

#include "analytics/AnalyticsManager.h"
#include "analytics/LevelEvents.h"
#include "kit/Type.h"
#include "kit/ValueType.h"
#include "shell/framework/GameManager.h"
#include "shell/framework/Localization.h"
#include "social/NeighborhoodChallengeManager.h"
#include "social/client/NCLevelScoringController.h"
#include "social/view/challenge/Popup_NeighborhoodChallengeWin.h"
#include "ui/JoySystem.h"
#include "ui/transitions/GameTransitionManager.h"

const Named<NeighborhoodChallengeGameplayState, GameplayState> named("NeighborhoodChallengeGameplayState");

namespace {

NeighborhoodChallengeManager& Challenge() { return ServiceLocator::Find<NeighborhoodChallengeManager>(); }

Delegate<> EnterLobby() { return {Challenge(), &NeighborhoodChallengeManager::EnterLobby}; }

class NeighborhoodChallengeLifeConsumer : public LifeConsumer {
  public:
    void ConsumeLife() override { Challenge().Ticket().Consume(); }
};

}  // namespace

void NeighborhoodChallengeGameplayState::Open() {
    const Ptr<BoardConfig> level = Challenge().CurrentLevel();
    if (!level) return;
    ServiceLocator::Find<GameTransitionManager>().GoToScreen([level, index = Challenge().CurrentLevelIndex()] {
        const auto screen = GameManager::Instance()->GoToState<NeighborhoodChallengeGameplayState>();
        return screen && screen->Setup(*level, index);
    });
}

std::unique_ptr<LifeConsumer> NeighborhoodChallengeGameplayState::CreateLifeConsumer() {
    return std::make_unique<NeighborhoodChallengeLifeConsumer>();
}

void NeighborhoodChallengeGameplayState::PreSetup(BoardConfig&, int) { Challenge().SetScreen(*this); }

// --- The end of the level

void NeighborhoodChallengeGameplayState::HandleInternalPreGameEnding(LevelResult result,
                                                                     Ptr<StopConditinon> losingCause, int score) {
    const auto win = [this, score](Delegate<> onComplete) {
        HandleLevelWining(score);
        onComplete();
    };
    const auto lose = [this, losingCause](Delegate<> onComplete) {
        OpenGameOver(losingCause);
        onComplete();
    };
    if (result == LevelResult::Win)
        RegisterWinLevelEndingTask(std::make_shared<GenericLevelEndingTask>(Delegate<Delegate<>>(*this, win)), 100,
                                   "NCOpenWinPopup");
    else
        RegisterLoseLevelEndingTask(std::make_shared<GenericLevelEndingTask>(Delegate<Delegate<>>(*this, lose)), 100,
                                    "NCOpenGameOverPopup");
}

// The popup shows the level that was played, so that the next one is drawn after it has opened.
void NeighborhoodChallengeGameplayState::HandleLevelWining(int score) {
    GameManager::Instance()->OpenPopup<Popup_NeighborhoodChallengeWin>(Controller(), score, EnterLobby());
    Challenge().HandleLevelWinning();
    ServiceLocator::Find<NCLevelScoringController>().SubmitLevelScore(score);
}

void NeighborhoodChallengeGameplayState::OpenGameOver(Ptr<StopConditinon> losingCause) {
    const auto popup = GameManager::Instance()->OpenPopupByPath<Popup_GameOver>("Popup_NeighborHoodChallengeGameOver");
    SetupGameOverPopup(losingCause, *popup, Challenge().TicketCount(), EnterLobby());
}

// --- Leaving

void NeighborhoodChallengeGameplayState::OnFinishGameClick() {
    AnalyticsManager::SendEvent(AnalyticsData_Ingame_In_Level_Back("back"));
    if (!IsLevelStartResourcesConsumed()) return AbortLevel();
    const Popup_ConfirmBox::ConfirmPopupTexts texts{Localized("Message/NeighborhoodChallenge/ExitGamePlay"),
                                                    Localized("Message/GamePlay/Resume"), Localized("UI/General/Exit")};
    const Delegate<bool> leaveUnlessStaying(*this, [this](bool stays) {
        if (!stays) AbortLevel();
    });
    OpenLevelAbortConfirmPopup(texts, {*this, [this, texts, leaveUnlessStaying](bool stays) {
                                           if (!stays) OpenLevelAbortSecondaryConfirmPopup(texts, leaveUnlessStaying);
                                       }});
}

// An exit box may still be open when the level is won: then it no longer leaves.
void NeighborhoodChallengeGameplayState::AbortLevel() {
    if (IsWon()) return;
    ServiceLocator::Find<EventManager>().Propagate(LevelAbortedEvent(), this);
    ServiceLocator::Find<JoySystem>().SetPlayerJoy(false);
    Challenge().EnterLobby();
}
