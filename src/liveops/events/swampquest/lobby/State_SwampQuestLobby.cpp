/*
 * Shows the swamp and plays the result of the last level. Setup places everybody, Start then plays
 * the step or the fall that belongs to the given state, and Back ends a lost run and returns to
 * the map. After a win the competition already holds the new step, so the avatars are first put
 * one step behind it and the animation catches up. If the run is completed, the reward follows the
 * last jump, and claiming it leaves through the same Back.
 */
#include "liveops/events/swampquest/lobby/State_SwampQuestLobby.h"

#include <algorithm>
#include <fmt/format.h>

#include "economy/Events.h"
#include "kit/Numbers.h"
#include "kit/ValueType.h"
#include "liveops/events/swampquest/SwampQuestEventController.h"
#include "shell/framework/Localization.h"
#include "ui/level/LevelInfoOpener.h"
#include "ui/popups/Popup_ConfirmBox.h"
#include "ui/transitions/GameTransitionManager.h"

namespace SwampQuest {

using enum SwampQuestOpenLobbyState;

const Named<State_SwampQuestLobby, GameState> named("State_SwampQuestLobby");

// Has to run before Start, which reads both the quest and the state.
void State_SwampQuestLobby::Setup(SwampQuestEventController& newQuest, SwampQuestOpenLobbyState newState) {
    quest = newQuest;
    state = newState;
    ShowPlayButton();
    remainedTimePresenter->OnTimerFinished = {*this, &State_SwampQuestLobby::OnTimeOver};
    remainedTimePresenter->OnTimerResumed = {*this, &State_SwampQuestLobby::ShowPlayButton};
    remainedTimePresenter->StartTimer({quest->Data(), &BrisquelEventMetaData::GetRemainedTime});
    // The stones come before ShowInitialState, because the avatars get their places from them.
    avatarsView->CreateStepPoints(quest->Competition().GetStepsCount());
    const int step = quest->Competition().GetCurrentPlayerStep();
    const bool hasMovedOn = state == AfterStepWin || state == Completed;
    // After winning step 3, the avatars start on step 2, along with the bots that fell at 3, so
    // that AnimateStepChanged can drop them. After a loss on step 3 they stand on 3, again with
    // those bots. Otherwise 0 is passed, which adds no eliminated bot.
    ShowInitialState(hasMovedOn ? std::max(0, step - 1) : step, hasMovedOn || state == FinalLose ? step : 0);
}

// The timer calls this too when it resumes, so it goes by the state instead of simply showing the
// button.
void State_SwampQuestLobby::ShowPlayButton() { playButton->SetActive(state != Completed && state != FinalLose); }

void State_SwampQuestLobby::OnTimeOver() {
    // Read before the button is hidden, as it would be false afterwards. When a prize or a loss is
    // being shown, the button was already hidden, and no message breaks into that.
    const bool couldPlay = playButton->IsActive();
    playButton->SetActive(false);
    if (couldPlay && !GameManager::Instance()->CurrentPopup()) Popup_ConfirmBox::Tell(Localized("SwampQuest/Over"));
}

// Shows everybody who is still in, and those who fell at the given step, because their fall is shown next.
void State_SwampQuestLobby::ShowInitialState(int step, int fallenAtStep) {
    const UserAvatarsManager& avatars = ServiceLocator::Find<UserAvatarsManager>();
    std::vector<AvatarViewData> participants;
    for (const SwampQuestParticipant& bot : quest->Competition().GetVisibleBots())
        if (!bot.IsEliminated() || bot.eliminatedAtStep == fallenAtStep)
            participants.push_back({bot.participantId, avatars.GetUserAvatarById(bot.avatarId)});
    // The player is added last, so that his avatar is drawn over the bots.
    participants.push_back({AvatarViewData::Player, *avatars.GetAppliedUserAvatar()});
    avatarsView->CreateAvatarsOnStep(step, participants);
    SetCounters(step);
}

// The check of IsEliminated matters at step 0: bots that are still in have 0 as their step, and
// without it all of them would fall when the player loses before his first win.
std::vector<int> State_SwampQuestLobby::FallersAt(int step) const {
    std::vector<int> fallers;
    for (const SwampQuestParticipant& bot : quest->Competition().GetVisibleBots())
        if (bot.IsEliminated() && bot.eliminatedAtStep == step) fallers.push_back(bot.participantId);
    return fallers;
}

// Only the number of levels follows the given step. The number of players is the stored one,
// whatever the step.
void State_SwampQuestLobby::SetCounters(int step) {
    const SwampQuestCompetitionHandler& run = quest->Competition();
    levelsText->SetText(fmt::format("{}/{}", step, run.GetStepsCount()));
    playersText->SetText(fmt::format("{}/{}", run.GetRemainingParticipantsCount(), run.GetTotalParticipantsCount()));
}

// None and Normal start no animation, and the lobby stays as Setup arranged it.
void State_SwampQuestLobby::Start() {
    if (state == AfterStepWin || state == Completed) StartRoutine(AnimateStepChanged());
    if (state == FinalLose) StartRoutine(PlayLoseAnimation());
}

Routine State_SwampQuestLobby::AnimateStepChanged() {
    const int step = quest->Competition().GetCurrentPlayerStep();
    co_await Seconds(delayBeforeStepAnimation);
    co_await avatarsView->PlayStepWinAnimation(std::max(0, step - 1), step, FallersAt(step));
    // Until now the counter showed the step before; it changes once the jump and the move of the
    // view are over.
    SetCounters(step);
    if (state != Completed) co_return;
    co_await Seconds(delayBeforeReward);
    ShowCompletedReward();
}

Routine State_SwampQuestLobby::PlayLoseAnimation() {
    const int step = quest->Competition().GetCurrentPlayerStep();
    co_await Seconds(delayBeforeLoseAnimation);
    // The bots that are left go on without the player, for example from step 3 to step 4, but not
    // beyond the last step.
    co_await avatarsView->PlayLoseAnimation(step, std::min(step + 1, quest->Competition().GetStepsCount()),
                                            FallersAt(step));
    lostMessage->SetActive(true);
    co_await Seconds(delayAfterLoseAnimation);
    // Leaves without a click. If the game is closed before this, FinalLose is still stored, and
    // the loss is shown again next time.
    Back();
}

void State_SwampQuestLobby::ShowCompletedReward() {
    const UserAvatarsManager& avatars = ServiceLocator::Find<UserAvatarsManager>();
    finishStepCoinRewardsText->SetText(GroupedText(std::int64_t{quest->Competition().GetSelectedReward()}));
    completedRewardSceneNode->SetActive(true);
    finishStepPlayerAvatarPresenter->Setup(true, *avatars.GetAppliedUserAvatar());
    finishStepPlayerAvatarPresenter->AppearingAnimation();
}

void State_SwampQuestLobby::OnPlayClick() {
    const auto updateGui = [this] { Events().Propagate(UpdateGUIEvent(), this); };
    LevelInfoOpener::TryToOpenLevelInfo({*this, updateGui});
}

void State_SwampQuestLobby::OnPrizeClick() {
    // Nothing here enables the button again, so the prize is claimed with one click. The lobby is
    // left only after the reward has reported back through the delegate.
    completedRewardButton->SetInteractable(false);
    quest->ClaimPrize({*this, [this] { StartRoutine(LeaveWithPrize()); }});
}

// Waits until the coins have flown to their counter above.
Routine State_SwampQuestLobby::LeaveWithPrize() {
    co_await Seconds(delayAfterPrize);
    Back();
}

void State_SwampQuestLobby::Back() {
    // Does nothing unless a loss is pending. A player who leaves without taking his prize
    // therefore still finds it when he returns.
    quest->EndLostRun();
    Transitions().GoToLastMap<DarkInTransitionEffect>();
}

void State_SwampQuestLobby::Describe(Fields& field) {
    GameState::Describe(field);
    field("avatarsView", avatarsView);
    field("levelsText", levelsText);
    field("playersText", playersText);
    field("remainedTimePresenter", remainedTimePresenter);
    field("playButton", playButton);
    field("lostMessage", lostMessage);
    field("completedRewardSceneNode", completedRewardSceneNode);
    field("completedRewardButton", completedRewardButton);
    field("finishStepCoinRewardsText", finishStepCoinRewardsText);
    field("finishStepPlayerAvatarPresenter", finishStepPlayerAvatarPresenter);
    field("delayBeforeStepAnimation", delayBeforeStepAnimation);
    field("delayBeforeReward", delayBeforeReward);
    field("delayBeforeLoseAnimation", delayBeforeLoseAnimation);
    field("delayAfterLoseAnimation", delayAfterLoseAnimation);
    // The two click handlers are reached through these names; nothing in this class calls them.
    field.Call("OnPlayClick", &State_SwampQuestLobby::OnPlayClick);
    field.Call("OnPrizeClick", &State_SwampQuestLobby::OnPrizeClick);
}

}  // namespace SwampQuest
