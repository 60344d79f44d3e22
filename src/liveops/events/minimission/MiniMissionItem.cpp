/*
 * Keeps three numbers in step: the stored progress the player last saw, the progress the bar shows
 * now, and the one it is heading for. Setup loads the first, each Render starts a count when the
 * mission has moved on, and a finished count is stored.
 */
#include "liveops/events/minimission/MiniMissionItem.h"

#include <algorithm>

#include "kit/ValueType.h"

namespace MiniMissions {

void MiniMissionItem::Setup(MiniMission& newMission, const PersistentInt& newLastShown, Delegate<> onClaim) {
    // A count left from the row's previous mission would go on writing to shownProgress.
    barAnimation.Stop();
    mission = newMission;
    lastShown.emplace(newLastShown);
    const int progress = mission->Progress();
    // Stored 7 with a progress of 4 starts at 4; a claimed mission starts at its progress and does
    // not grow.
    targetProgress = mission->IsClaimed() ? progress : std::clamp(lastShown->Get(), 0, progress);
    if (targetProgress != lastShown->Get()) lastShown->Set(targetProgress);
    shownProgress = static_cast<float>(targetProgress);
    MissionView::Setup(newMission, std::move(onClaim));
}

void MiniMissionItem::FadeIn(float delay, float seconds) {
    StopMotion(*fader);
    fader->SetAlpha(0);
    FadeTo(*fader, 1, seconds).SetDelay(delay).SetRealTime();
    barAnimation.Stop();
    // Takes the target back to what is shown, so that FollowProgress sees a difference and starts
    // the stopped count again, now with the delay.
    targetProgress = static_cast<int>(shownProgress);
    FollowProgress(delay + seconds);
}

void MiniMissionItem::FollowProgress(float delay) {
    const int progress = mission->Progress();
    // An equal old target means that the bar is there or on its way, so repeated renders do not
    // restart it.
    if (std::exchange(targetProgress, progress) == progress) return;
    barAnimation.Stop();
    // Stored only on completion.
    const auto remember = [this, progress] { lastShown->Set(progress); };
    barAnimation = CountTo(shownProgress, static_cast<float>(progress), progressAnimationDuration,
                           {*this, &MiniMissionItem::ShowProgress})
                       .SetDelay(delay)
                       .OnComplete({*this, remember});
}

void MiniMissionItem::ShowProgress(float progress) {
    shownProgress = progress;
    // The base's Render is enough here; the virtual one would run FollowProgress at every step.
    MissionView::Render();
}

void MiniMissionItem::Render() {
    FollowProgress(0);
    MissionView::Render();
    lock->SetActive(mission->State() == MiniMissionState::Locked);
}

void MiniMissionItem::Describe(Fields& field) {
    MissionView::Describe(field);
    field("fader", fader);
    field("lock", lock);
    field("progressAnimationDuration", progressAnimationDuration);
}

}  // namespace MiniMissions
