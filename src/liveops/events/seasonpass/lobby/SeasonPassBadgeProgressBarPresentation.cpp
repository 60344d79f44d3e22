/*
 * Draws badge progress as text and as a bar, at once through SetCurrentStep or animated through
 * FillCurrentProgressBar. Show records what it draws, and the next fill starts from there.
 */
#include "liveops/events/seasonpass/lobby/SeasonPassBadgeProgressBarPresentation.h"

#include <algorithm>
#include <cmath>
#include <fmt/format.h>

#include "kit/Type.h"
#include "kit/ValueType.h"
#include "runtime/scene/Time.h"

namespace SeasonPass {

const Named<SeasonPassBadgeProgressBarPresentation, Base> named("SeasonPassBadgeProgressBarPresentation");

namespace {

// A step that needs no badges counts as full, which also avoids a division by zero. 3 of 4 badges
// give 0.75, which is 150 of the default bar width of 200.
float RatioOf(SeasonPassProgressDefinition progress) {
    return progress.TotalStepBadgeCount == 0 ? 1 : float(progress.BadgeCount) / float(progress.TotalStepBadgeCount);
}

}  // namespace

void SeasonPassBadgeProgressBarPresentation::SetCurrentStep(SeasonPassProgressDefinition progress) {
    stepCounter->Setup(progress.StepIndex);
    Show(progress.BadgeCount, progress.TotalStepBadgeCount, RatioOf(progress));
}

void SeasonPassBadgeProgressBarPresentation::Show(int badges, int total, float ratio) {
    shownBadges = badges;
    shownRatio = ratio;
    countText->SetText(fmt::format("{}/{}", badges, total));
    bar->SetWidth(filledImageWidth * ratio);
}

// If the bar ends half full, this takes half of `fillDuration`.
Routine SeasonPassBadgeProgressBarPresentation::FillCurrentProgressBar(SeasonPassProgressDefinition progress) {
    // A hidden bar keeps its old values, so a later fill still starts from them.
    if (!GetNode().IsActiveInTree()) co_return;
    const float ratio = RatioOf(progress), duration = fillDuration * ratio;
    const float fromRatio = shownRatio, fromBadges = float(shownBadges);
    // A duration of 0 still gets a pass, with `part` at 1 instead of a division by zero.
    for (float time = 0; time <= duration;) {
        time += Time::Delta();
        const float part = duration > 0 ? std::min(time / duration, 1.f) : 1;
        Show(int(std::lerp(fromBadges, float(progress.BadgeCount), part)), progress.TotalStepBadgeCount,
             std::lerp(fromRatio, ratio, part));
        co_await NextFrame();
    }
    // The step counter changes only now, after the bar has reached its end.
    SetCurrentStep(progress);
}

void SeasonPassBadgeProgressBarPresentation::ShowChestIcon() {
    stepCounter->SetVisible(false);
    chestIcon->GetNode().SetActive(true);
}

void SeasonPassBadgeProgressBarPresentation::Describe(Fields& field) {
    Base::Describe(field);
    field("countText", countText);
    field("bar", bar);
    field("stepCounter", stepCounter);
    field("chestIcon", chestIcon);
    field("openChestSprite", openChestSprite);
    field("filledImageWidth", filledImageWidth);
    field("fillDuration", fillDuration);
}

}  // namespace SeasonPass
