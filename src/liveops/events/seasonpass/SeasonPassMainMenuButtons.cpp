#include <cmath>

#include "kit/Type.h"
#include "kit/ValueType.h"
#include "liveops/core/BrisquelLiveOpsManager.h"
#include "liveops/events/common/EventButton.h"
#include "liveops/events/seasonpass/Events.h"
#include "liveops/events/seasonpass/SeasonPassBadgeCountUtility.h"
#include "liveops/events/seasonpass/SeasonPassEventController.h"
#include "runtime/interface/Image.h"
#include "runtime/scene/Scenes.h"
#include "runtime/scene/Time.h"
#include "ui/transitions/TransitionEffectController.h"

namespace SeasonPass {

namespace {

// The button of a mini season also shows the ticket and the progress within the current step. Each time the player
// comes to the menu, the bar fills up to his current progress.
class MiniSeasonPassMainMenuButton : public EventMainMenuButton {
  public:
    void Describe(Fields& field) override;

  protected:
    void Start() override;

  private:
    void ShowTicket();
    void ShowProgress(float ratio);
    Routine Fill(SeasonPassProgressDefinition from, SeasonPassProgressDefinition to);

    Ref<Image> ticketIcon;
    std::string silverTicketSprite;
    std::string goldenTicketSprite;
    Ref<Image> progressBar;
    float minAmountProgressBar = 0;
    float maxAmountProgressBar = 1;
    float fillDuration = 0.8f;  // seconds from empty to full
    Hears<OnSeasonPassStepsUpdatedEvent> stepsUpdated{*this, &MiniSeasonPassMainMenuButton::ShowTicket};
};

// Templates that are downloaded may have it by this name.
class SeasonPassSpecialOffersButton : public EventMainMenuButton {};

const Named<MiniSeasonPassMainMenuButton, EventMainMenuButton> namedMini("MiniSeasonPassMainMenuButton");
const Named<SeasonPassSpecialOffersButton, EventMainMenuButton> namedSpecialOffers("SeasonPassSpecialOffersButton");

Ptr<SeasonPassEventController> Season() { return Running<SeasonPassEventController>(); }

SeasonPassProgressDefinition shownProgress;  // what was last shown since the game was started

// Once all steps are passed, the bar is empty.
float MenuRatioOf(SeasonPassProgressDefinition progress) {
    return progress.TotalStepBadgeCount == 0 ? 0 : float(progress.BadgeCount) / float(progress.TotalStepBadgeCount);
}

}  // namespace

void MiniSeasonPassMainMenuButton::Start() {
    const Ptr<SeasonPassEventController> season = Season();
    if (!season) return;
    ShowTicket();
    const SeasonPassProgressDefinition now =
        SeasonPassBadgeCountUtility::GetProgressDefinition(season->steps, season->badges.EarnedBadgesCount());
    const SeasonPassProgressDefinition before = std::exchange(shownProgress, now);
    const bool isNew = before.StepIndex == 0 && before.BadgeCount == 0;
    if (isNew || now.StepIndex < before.StepIndex) return ShowProgress(MenuRatioOf(now));
    StartRoutine(Fill(before, now));
}

// The ticket may also be bought while the menu is open.
void MiniSeasonPassMainMenuButton::ShowTicket() {
    if (const Ptr<SeasonPassEventController> season = Season())
        ticketIcon->SetSprite(season->IsGoldenTicketPurchased() ? goldenTicketSprite : silverTicketSprite);
}

void MiniSeasonPassMainMenuButton::ShowProgress(float ratio) {
    progressBar->SetFillAmount(std::lerp(minAmountProgressBar, maxAmountProgressBar, ratio));
}

// Waits until the player can see the bar, then fills it once for each step that was passed.
Routine MiniSeasonPassMainMenuButton::Fill(SeasonPassProgressDefinition from, SeasonPassProgressDefinition to) {
    float ratio = MenuRatioOf(from);
    ShowProgress(ratio);
    co_await Until([] { return !Scenes::Find<BaseTransitionEffectController>(); });
    for (int step = from.StepIndex; step <= to.StepIndex; ++step) {
        for (const float end = step < to.StepIndex ? 1 : MenuRatioOf(to); ratio < end;) {
            co_await NextFrame();
            ratio = std::min(ratio + Time::Delta() / fillDuration, end);
            ShowProgress(ratio);
        }
        ratio = step < to.StepIndex ? 0 : MenuRatioOf(to);  // the new step may have no badge yet
        ShowProgress(ratio);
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

}  // namespace SeasonPass
