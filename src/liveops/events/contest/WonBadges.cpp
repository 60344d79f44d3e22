/*
 * Adds a row with the credited badges to the win popup, if there are any. The row is created
 * asynchronously, and is filled before it is added.
 */
#include "liveops/events/contest/WonBadges.h"

#include "foundation/platform/BrisquelFetchableService.h"
#include "liveops/events/contest/ContestEventController.h"

namespace Contest {

WonBadges::WonBadges(const ContestEventController& contest, std::unique_ptr<Reward> shown)
    : contest(contest), shown(std::move(shown)) {}

void WonBadges::OnWinSetUp(const PopupWinSetupEvent& setUp) {
    // The same reward object serves every win, so its count is replaced and not added to. Without
    // a credit it becomes 0 and no row appears.
    shown->count = contest.Credited().value_or(0);
    if (shown->count <= 0) return;
    Popup_WinBase& popup = setUp.winPopup;
    const auto add = [this, &popup](Node& row) {
        BaseRewardPresentation& presentation = *row.Find<BaseRewardPresentation>();
        presentation.Setup(*shown);
        popup.AddRewardPresentationAtBottom(presentation, 0);
    };
    ServiceLocator::Find<BrisquelFetchableService>().InstantiateAsync(contest.Look("WinReward"), popup.GetNode(),
                                                                      {popup, add});
}

}  // namespace Contest
