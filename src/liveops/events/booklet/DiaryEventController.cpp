/*
 * Sells a diary step by step, in reading order. The index of the last bought step is the whole
 * progress: NextCost and BuyNext derive the next step from it, and the popup reads it to know how
 * far the player may turn.
 */
#include "liveops/events/booklet/DiaryEventController.h"

#include <algorithm>

#include "economy/view/Purchase.h"
#include "liveops/events/booklet/Popup_DiaryMain.h"
#include "ui/popups/Popup_FetchableWrapper.h"

namespace Booklet {

namespace {

const LiveEvent<DiaryEventMetaData, DiaryEventController> diary("Zoror3.LiveOps.Booklet.Diary.DiaryEventMetaData",
                                                                "Zoror3.LiveOps.Booklet.Diary.DiaryEventRoot");

}  // namespace

DiaryEventController::DiaryEventController(const DiaryEventMetaData& data)
    : BookletEventController(data, BookletType::Diary), stored(data) {}

int DiaryEventController::LastBoughtStep() const {
    // The clamp keeps the index valid if the data now have fewer steps than the player once
    // bought.
    return std::clamp(stored.lastBoughtStepIndex.Get(-1), -1, LastStep());
}

std::optional<int> DiaryEventController::NextCost() const {
    const int next = LastBoughtStep() + 1;
    if (next > LastStep()) return {};
    return StepAt(next).stepPlayCost;
}

bool DiaryEventController::BuyNext() {
    const std::optional<int> cost = NextCost();
    // Tests whether there is a price, not its value: a cost of 0 is still a purchase.
    if (!cost) return false;
    const int next = LastBoughtStep() + 1;
    // The step is fixed before paying, so running this twice would store the same index and not
    // skip a step.
    const auto give = [this, next] { stored.lastBoughtStepIndex.Set(next); };
    if (!Purchase::Pay(*cost, "Diary", give, "Diary", {*this, [] { UpdateCounters(); }})) return false;
    ReportStepShown(next);
    UpdateCounters();
    return true;
}

void DiaryEventController::Open(MenuTurn turn) {
    const auto setUp = [this, turn](Popup_DiaryMain& popup) {
        popup.Setup(*this);
        ReportOpened();
        turn.End();
    };
    OpenPopupAsync<Popup_DiaryMain>("liveops/diary/Popup_DiaryMain", {*this, setUp});
}

}  // namespace Booklet
