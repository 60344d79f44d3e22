#include "liveops/events/seasonpass/SeasonPassMainMenuButtons.h"

#include <cmath>

#include "kit/Type.h"
#include "kit/ValueType.h"
#include "liveops/core/BrisquelLiveOpsManager.h"
#include "liveops/events/seasonpass/SeasonPassEventController.h"
#include "runtime/scene/Time.h"

namespace SeasonPass {

const Named<MiniSeasonPassMainMenuButton, EventMainMenuButton> namedMini("MiniSeasonPassMainMenuButton");
const Named<SeasonPassSpecialOffersButton, EventMainMenuButton> namedSpecialOffers("SeasonPassSpecialOffersButton");

namespace {

Ptr<SeasonPassEventController> Season() { return Running<SeasonPassEventController>(); }

SeasonPassProgressDefinition shownProgress;  // in this run; there is none while it is empty

float RatioOf(SeasonPassProgressDefinition progress) {
    return progress.TotalStepBadgeCount == 0 ? 0 : float(progress.BadgeCount) / float(progress.TotalStepBadgeCount);
}

}  // namespace

void MiniSeasonPassMainMenuButton::Start() {
    const Ptr<SeasonPassEventController> season = Season();
    if (!season) return;
    ticketIcon->SetSprite(season->IsGoldenTicketPurchased() ? goldenTicketSprite : silverTicketSprite);
    const SeasonPassProgressDefinition now =
        SeasonPassBadgeCountUtility::GetProgressDefinition(season->steps, season->badges.EarnedBadgesCount());
    const SeasonPassProgressDefinition before = std::exchange(shownProgress, now);
    const bool isNew = before.StepIndex == 0 && before.BadgeCount == 0;
    if (isNew || now.StepIndex < before.StepIndex) return ShowProgress(RatioOf(now));
    StartRoutine(Fill(before, now));
}

void MiniSeasonPassMainMenuButton::ShowProgress(float ratio) {
    progressBar->SetFillAmount(std::lerp(minAmountProgressBar, maxAmountProgressBar, ratio));
}

// Once to the top for each step that was passed.
Routine MiniSeasonPassMainMenuButton::Fill(SeasonPassProgressDefinition from, SeasonPassProgressDefinition to) {
    float ratio = RatioOf(from);
    ShowProgress(ratio);
    for (int step = from.StepIndex; step <= to.StepIndex; ++step) {
        for (const float end = step < to.StepIndex ? 1 : RatioOf(to); ratio < end;) {
            co_await NextFrame();
            ratio = std::min(ratio + Time::Delta() / fillDuration, end);
            ShowProgress(ratio);
        }
        if (step < to.StepIndex) ratio = 0;
    }
}

void MiniSeasonPassMainMenuButton::Describe(Fields& field) {
    EventMainMenuButton::Describe(field);
    field("ticketIcon", ticketIcon);
    field("silverTicketSprite", silverTicketSprite);
    field("goldenTicketSprite", goldenTicketSprite);
    field("progressBar", progressBar);
    field("minAmountProgressBar", minAmountProgressBar);
    field("maxAmountProgressBar", maxAmountProgressBar);
    field("fillDuration", fillDuration);
}

void SeasonPassSpecialOffersButton::Start() {
    if (const Ptr<SeasonPassEventController> season = Season())
        GetNode().Find<RemainedTimePresenter>()->StartTimer(
            {season->specialOffers, &SeasonPassSpecialOffersHandler::GetRemainedTime});
}

}  // namespace SeasonPass
