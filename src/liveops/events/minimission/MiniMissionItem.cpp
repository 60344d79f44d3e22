#include "liveops/events/minimission/MiniMissionItem.h"

#include <algorithm>

#include "kit/ValueType.h"

namespace MiniMissions {

void MiniMissionItem::Setup(MiniMission& newMission, const PersistentInt& newLastShown, Delegate<> onClaim) {
    growing.Stop();
    mission = newMission;
    lastShown.emplace(newLastShown);
    const int progress = mission->Progress();
    followed = mission->IsClaimed() ? progress : std::clamp(lastShown->Get(), 0, progress);
    if (followed != lastShown->Get()) lastShown->Set(followed);
    shownProgress = static_cast<float>(followed);
    MissionView::Setup(newMission, std::move(onClaim));
}

void MiniMissionItem::FadeIn(float delay, float seconds) {
    StopMotion(*fader);
    fader->SetAlpha(0);
    FadeTo(*fader, 1, seconds).SetDelay(delay).SetRealTime();
    growing.Stop();
    followed = static_cast<int>(shownProgress);
    FollowProgress(delay + seconds);
}

void MiniMissionItem::FollowProgress(float delay) {
    const int progress = mission->Progress();
    if (std::exchange(followed, progress) == progress) return;
    growing.Stop();
    const auto note = [this, progress] { lastShown->Set(progress); };
    growing = CountTo(shownProgress, static_cast<float>(progress), progressAnimationDuration,
                      {*this, &MiniMissionItem::ShowProgress})
                  .SetDelay(delay)
                  .OnComplete({*this, note});
}

void MiniMissionItem::ShowProgress(float progress) {
    shownProgress = progress;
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
