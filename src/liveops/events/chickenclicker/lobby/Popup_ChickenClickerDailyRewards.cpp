/*
 * Shows the gifts for days in a row, lets the player claim today's, and starts with today in view.
 * Setup connects to the controller's data changes, fills the list and then scrolls, in that order,
 * because scrolling needs the rows. A claim goes from the row's button through the popup to the
 * earn handler, and the rows are redrawn when the data change is reported. What a row shows
 * follows from its day compared with today and from whether today's gift is claimed.
 */
#include "liveops/events/chickenclicker/lobby/Popup_ChickenClickerDailyRewards.h"

#include <algorithm>

#include "kit/ValueType.h"
#include "liveops/events/chickenclicker/ChickenClickerEventController.h"
#include "liveops/events/chickenclicker/NumberUtility.h"
#include "liveops/events/chickenclicker/lobby/Lists.h"
#include "runtime/interface/Layout.h"
#include "shell/framework/Localization.h"
#include "ui/popups/Popup_FetchableWrapper.h"

namespace ChickenClicker {

const Named<Popup_ChickenClickerDailyRewards, GameState> named("Popup_ChickenClickerDailyRewards");
const Named<ChickenClickerDailyRewardListItem, Base> namedChickenClickerDailyRewardListItem(
    "ChickenClickerDailyRewardListItem");

void ChickenClickerDailyRewardListItem::Setup(const ChickenClickerDailyRewardListItemData& data,
                                              Delegate<> newOnClaim) {
    onClaim = std::move(newOnClaim);
    // Index counts from zero, while the player sees days from one.
    dayText->SetText(Localized("ChickenClicker/DailyRewards/Day", data.Index + 1));
    rewardText->SetText(NumberUtility::Simplify(data.Reward));
    // Days past the last icon share it: with five icons, the index 6 gives min(6, 4) = 4. With no
    // icons the result is -1, and the loop below has nothing to do.
    const int icon = std::min(data.Index, static_cast<int>(dayIcons.size()) - 1);
    for (int i = 0; const Ref<Node>& one : dayIcons) one->SetActive(i++ == icon);
    current->SetActive(data.IsCurrent);
    claimButton->SetInteractable(data.IsCurrent && !data.Claimed);
    claimButton->GetNode().SetActive(data.IsCurrent && !data.Claimed);
    // Claimed tells about today alone but is set on each row, so past days count as claimed
    // because they are not current, and Locked keeps later days out.
    claimed->SetActive((!data.IsCurrent || data.Claimed) && !data.Locked);
    locked->SetActive(data.Locked);
}

void ChickenClickerDailyRewardListItem::Describe(Fields& field) {
    Base::Describe(field);
    field("dayText", dayText);
    field("rewardText", rewardText);
    field("dayIcons", dayIcons);
    field("current", current);
    field("claimed", claimed);
    field("locked", locked);
    field("claimButton", claimButton);
    field.Call("OnClaimClick", &ChickenClickerDailyRewardListItem::OnClaimClick);
}

void Popup_ChickenClickerDailyRewards::Open(ChickenClickerEventController& event) {
    OpenPopupAsync<Popup_ChickenClickerDailyRewards>(
        "liveops/chickenclicker/Popup_ChickenClickerDailyRewards",
        {event, [&event](Popup_ChickenClickerDailyRewards& popup) { popup.Setup(event); }});
}

void Popup_ChickenClickerDailyRewards::Setup(ChickenClickerEventController& newEvent) {
    event = newEvent;
    dataChanged = event->Main().OnDataChanged.Connect(*this, &Popup_ChickenClickerDailyRewards::UpdateDailyRewards);
    UpdateDailyRewards();
    ScrollToToday();
}

void Popup_ChickenClickerDailyRewards::UpdateDailyRewards() {
    const int today = event->EarnPanel().GetCurrentDay();
    const bool isClaimed = !event->EarnPanel().CanClaimDailyReward();
    std::vector<ChickenClickerDailyRewardListItemData> items;
    for (int day = 0; const ChickenClickerEarnDailyReward& reward : event->Data().earn.dailyRewards) {
        // With today = 2, days 0 and 1 show as claimed, day 2 is current, and days from 3 on are
        // locked.
        items.push_back({day, reward.reward, day == today, isClaimed, today < day});
        ++day;
    }
    LoadItems(*dayMolde, *days, items, [this](ChickenClickerDailyRewardListItem& row, const auto& item) {
        row.Setup(item, {*this, &Popup_ChickenClickerDailyRewards::OnClaimClick});
    });
}

// Called only from Setup, so that a redraw after a claim leaves the list where the player has
// moved it.
void Popup_ChickenClickerDailyRewards::ScrollToToday() {
    // The rows were just added, so their sizes and positions are worked out now; the numbers below
    // would otherwise be old.
    Layout::Rebuild(*days);
    const float hidden = days->Size().y - list->GetNode().Size().y;
    // The current day has to be the index of an existing row.
    const Node& today = days->ChildAt(static_cast<std::size_t>(event->EarnPanel().GetCurrentDay()));
    const float above = days->ChildAt(0).Position().y - today.Position().y;
    // The position runs from 1 at the top to 0 at the bottom. With 600 hidden and today 300 below
    // the first row, it is 1 - 0.5 = 0.5; with 900 the ratio is held at 1, which gives the end of
    // the list. If everything fits, nothing is scrolled, and there is no division by zero.
    if (hidden > 0) list->SetPosition({0, 1 - std::min(above / hidden, 1.f)});
}

// Redraws nothing itself; that is left to OnDataChanged.
void Popup_ChickenClickerDailyRewards::OnClaimClick() { event->EarnPanel().ClaimDailyReward(); }

void Popup_ChickenClickerDailyRewards::Describe(Fields& field) {
    GameState::Describe(field);
    field("dayMolde", dayMolde);
    field("days", days);
    field("list", list);
}

}  // namespace ChickenClicker
