/*
 * Takes the player into a level of the challenge and reports how it ends. Open moves to this
 * screen through a transition and sets it up with the manager's current level. A life is paid with
 * a ticket, and a win goes first to the manager and the scoring controller, then to the win popup
 * with its score. Every way out through GoBack leads to the challenge's lobby.
 */
#include "social/view/challenge/NeighborhoodChallengeGameplayState.h"

#include "analytics/ResourcePlace.h"
#include "kit/Type.h"
#include "kit/ValueType.h"
#include "shell/framework/GameManager.h"
#include "shell/framework/Localization.h"
#include "social/NeighborhoodChallengeManager.h"
#include "social/client/NCLevelScoringController.h"
#include "social/view/challenge/Popup_NeighborhoodChallengeWin.h"
#include "ui/JoySystem.h"
#include "ui/popups/Popup_ConfirmBox.h"
#include "ui/transitions/GameTransitionManager.h"

const Named<NeighborhoodChallengeGameplayState, GameplayState> named("NeighborhoodChallengeGameplayState");

namespace {

class NeighborhoodChallengeLifeConsumer : public LifeConsumer {
  public:
    void ConsumeLife() override { Challenge().Ticket().Consume(); }
};

}  // namespace

void NeighborhoodChallengeGameplayState::Open() {
    if (Challenge().IsOver()) return Challenge().EnterLobby();  // for the prize and the next challenge
    const Ptr<BoardConfig> level = Challenge().CurrentLevel();
    if (!level) return;
    // Level and index are read before the transition and captured by value, so both belong to the
    // moment of the call, even if the manager's choice changes meanwhile. The lambda yields false
    // if the state can't be entered.
    Transitions().GoToScreen([level, index = Challenge().CurrentLevelIndex()] {
        const auto screen = GameManager::Instance()->GoToState<NeighborhoodChallengeGameplayState>();
        return screen && screen->Setup(*level, index);
    });
}

std::unique_ptr<LifeConsumer> NeighborhoodChallengeGameplayState::CreateLifeConsumer() {
    return std::make_unique<NeighborhoodChallengeLifeConsumer>();
}

// The lobby registers itself the same way in its Setup, so the manager is handed each of the two
// screens as it is set up.
void NeighborhoodChallengeGameplayState::PreSetup(BoardConfig&, int) { Challenge().SetScreen(*this); }

// --- The end of the level

void NeighborhoodChallengeGameplayState::OnWinBegun(int leastScore) {
    const ResourcePlace from({"Win", LevelType()});  // the ticket comes back before the popup of the win opens
    Challenge().HandleLevelWinning();
    ServiceLocator::Find<NCLevelScoringController>().OnWinBegun(leastScore);
}

void NeighborhoodChallengeGameplayState::OpenWinPopup(int score, Delegate<> onLeft) {
    const auto popup = GameManager::Instance()->OpenPopup<Popup_NeighborhoodChallengeWin>(Controller(), score, onLeft);
    ServiceLocator::Find<NCLevelScoringController>().SubmitLevelScore(score);
    // The popup was given onLeft to call; when none has opened, it must be called here, or the
    // level would never be told that the player is done.
    if (!popup) onLeft();
}

// Before the player pays for more moves, he should know that a win would not count any more.
Ptr<Popup_GameOver> NeighborhoodChallengeGameplayState::OpenGameOverPopup() {
    const auto popup = GameManager::Instance()->OpenPopupByPath<Popup_GameOver>("Popup_NeighborHoodChallengeGameOver");
    if (Challenge().IsOver()) Popup_ConfirmBox::Tell(Localized("Message/NeighborhoodChallenge/ChallengeIsFinished"));
    return popup;
}

int NeighborhoodChallengeGameplayState::TriesLeft() const { return Challenge().TicketCount(); }

// --- Leaving

std::string NeighborhoodChallengeGameplayState::ExitMessage() const {
    return Localized("Message/NeighborhoodChallenge/ExitGamePlay");
}

void NeighborhoodChallengeGameplayState::OnAborted() {
    ServiceLocator::Find<JoySystem>().SetPlayerJoy(false);
    GoBack();
}

void NeighborhoodChallengeGameplayState::GoBack() { Challenge().EnterLobby(); }
