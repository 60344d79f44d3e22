/*
 * Plays the gathering of the participants, then starts the run. Setup hands out the avatars; Start
 * launches two routines side by side, one for the counter and one for the avatars, both paced by
 * playerJoinDuration. The end of the counter and an early closing both lead to Back, which starts
 * the run before it closes the popup.
 */
#include "liveops/events/swampquest/Popup_SwampMainMenu.h"

#include <cmath>
#include <fmt/format.h>

#include "kit/Random.h"
#include "kit/ValueType.h"
#include "liveops/events/swampquest/SwampQuestEventController.h"
#include "runtime/motion/Tween.h"

namespace SwampQuest {

const Named<Popup_SwampMainMenu, GameState> named("Popup_SwampMainMenu");

void Popup_SwampMainMenu::Setup(SwampQuestEventController& newQuest) {
    quest = newQuest;
    const UserAvatarsManager& avatars = ServiceLocator::Find<UserAvatarsManager>();
    playerAvatarPresenter->Setup(true, *avatars.GetAppliedUserAvatar());
    const auto available = avatars.GetAllAvailableUserAvatars();
    // Each bot has a draw of its own, so two may get the same avatar. At least one avatar must be
    // available.
    for (const auto& bot : botAvatarPresenters)
        bot->Setup(false, *available.at(Random::Shared().Index(available.size())));
    // The player himself is the first to have joined.
    ShowCount(1);
}

void Popup_SwampMainMenu::Start() {
    StartRoutine(StartJoinAnimationCount());
    StartRoutine(AppearAvatars());
}

Routine Popup_SwampMainMenu::StartJoinAnimationCount() {
    const float all = float(quest->Competition().GetTotalParticipantsCount());
    co_await CountTo(1, all, playerJoinDuration, {*this, &Popup_SwampMainMenu::ShowCount})
        .SetEase(Ease::InOutQuad)
        .Ended();
    co_await Seconds(postAnimationDelay);
    Back();
}

void Popup_SwampMainMenu::ShowCount(float count) {
    // The count passes through fractions on its way, so it is rounded for display: 41.6 of 100
    // reads "42/100".
    playerJoinCountText->SetText(
        fmt::format("{:.0f}/{}", std::nearbyint(count), quest->Competition().GetTotalParticipantsCount()));
}

Routine Popup_SwampMainMenu::AppearAvatars() {
    Appear(*playerAvatarPresenter);
    // Bots are drawn from a copy and taken out of it, so each appears once, in random order, and
    // the member list stays complete.
    std::vector<Ref<SwampQuestAvatarPresenter>> coming = botAvatarPresenters;
    while (!coming.empty()) {
        const auto next = coming.begin() + std::ptrdiff_t(Random::Shared().Index(coming.size()));
        Appear(**next);
        coming.erase(next);
        // Divided by the number of all bots, not of those still to come, which keeps the pace
        // even: 3 seconds and 6 bots make one each 0.5 seconds, the first together with the
        // player.
        co_await Seconds(playerJoinDuration / float(botAvatarPresenters.size()));
    }
}

void Popup_SwampMainMenu::Appear(SwampQuestAvatarPresenter& participant) {
    participant.SetVisible(true);
    participant.AppearingAnimation();
    joinSound->PlayOnce(joinSound->Clip());
}

void Popup_SwampMainMenu::Back() {
    quest->StartCompetitionRun();
    Close();
}

void Popup_SwampMainMenu::Describe(Fields& field) {
    GameState::Describe(field);
    field("playerJoinCountText", playerJoinCountText);
    field("playerAvatarPresenter", playerAvatarPresenter);
    field("botAvatarPresenters", botAvatarPresenters);
    field("joinSound", joinSound);
    field("playerJoinDuration", playerJoinDuration);
    field("postAnimationDelay", postAnimationDelay);
}

}  // namespace SwampQuest
