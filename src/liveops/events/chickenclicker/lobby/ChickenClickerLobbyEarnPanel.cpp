/*
 * Shows the ways to earn eggs as one list, mixed from copied task rows, copied headings and three
 * rows that are already in the panel. Setup builds the list once and fills in what stays the same,
 * while UpdateData asks the earn handler for the state of the tasks and of the daily gift. Clicks
 * go to that handler or open a popup or the shop. The rows hold no progress of their own, so they
 * can be refreshed at any time after Setup.
 */
#include <algorithm>

#include "economy/view/shop/ShopPopupCreator.h"
#include "kit/Numbers.h"
#include "kit/ValueType.h"
#include "liveops/events/chickenclicker/ChickenClickerEventController.h"
#include "liveops/events/chickenclicker/ChickenClickerEventMetaData.h"
#include "liveops/events/chickenclicker/NumberUtility.h"
#include "liveops/events/chickenclicker/lobby/ChickenClickerLobbyPanel.h"
#include "liveops/events/chickenclicker/lobby/Popup_ChickenClickerDailyRewards.h"
#include "liveops/events/chickenclicker/lobby/Popup_ChickenClickerPrizeCode.h"
#include "runtime/interface/Image.h"
#include "shell/framework/Localization.h"
#include "ui/TextAdapter.h"
#include "ui/popups/Popup_FetchableWrapper.h"

namespace ChickenClicker {

namespace {

// A link that is worth eggs: the player opens it, waits, and claims them.
class ChickenClickerEarnTaskListItem : public Base {
  public:
    void Setup(ChickenClickerEventController& newEvent, const ChickenClickerEarnTask& newTask);
    void UpdateData();
    void OnClick();

    void Describe(Fields& field) override;

  private:
    // Both are set by Setup, and UpdateData and OnClick use them without a check, so Setup has to
    // come first.
    Ptr<ChickenClickerEventController> event;
    Ptr<const ChickenClickerEarnTask> task;
    Ref<Image> icon;
    Ref<TextAdapter> titleText;
    Ref<TextAdapter> rewardText;
    Ref<TextAdapter> waitText;
    Ref<TextAdapter> leftTimeText;
    // Only one of these is active at a time, in this order
    Ref<Node> use;
    // Shown while the wait after opening the link is still running, along with the time left.
    Ref<Node> used;
    Ref<Node> claim;
    Ref<Node> claimed;
};

// A heading between the rows. Its text and place come from the data and are set once.
class ChickenClickerHeaderListItem : public Base {
  public:
    void Setup(const ChickenClickerHeader& header);

    void Describe(Fields& field) override;

  private:
    Ref<TextAdapter> text;
};

// All that brings eggs besides taps and farms: links, daily gifts, code words, purchases.
class ChickenClickerLobbyEarnPanel : public ChickenClickerLobbyPanel {
  public:
    void Setup(ChickenClickerEventController& newEvent) override;
    void UpdateData() override;

    void OnDailyRewardsClick();
    void OnShopClick();
    void OnPrizeCodeClick();

    void Describe(Fields& field) override;

  private:
    void AddRows();

    Ptr<ChickenClickerEventController> event;
    Ref<Node> rows;
    // The two moldes are patterns: AddRows copies their nodes and switches the copies on.
    Ref<ChickenClickerEarnTaskListItem> taskMolde;
    Ref<ChickenClickerHeaderListItem> headerMolde;
    // Kept so that UpdateData can reach them. Headings are not kept, as nothing about them changes
    // later.
    std::vector<Ref<ChickenClickerEarnTaskListItem>> tasks;
    Ref<Node> dailyRewards;
    Ref<TextAdapter> dailyRewardText;
    Ref<Node> dailyRewardsClaimed;
    Ref<Node> purchaseReward;
    Ref<TextAdapter> purchaseRewardText;
    Ref<Node> prizeCode;
};

const Named<ChickenClickerLobbyEarnPanel, Base> named("ChickenClickerLobbyEarnPanel");
const Named<ChickenClickerEarnTaskListItem, Base> namedTask("ChickenClickerEarnTaskListItem");
const Named<ChickenClickerHeaderListItem, Base> namedHeader("ChickenClickerHeaderListItem");

constexpr double ShownRials = 10'000;  // the panel says how many eggs a purchase at this price brings

}  // namespace

// Sets what does not depend on progress. The title and the wait text are left to UpdateData, which
// reads them anew each time.
void ChickenClickerEarnTaskListItem::Setup(ChickenClickerEventController& newEvent,
                                           const ChickenClickerEarnTask& newTask) {
    event = newEvent;
    task = newTask;
    icon->SetSprite(task->icon.resourcePath);
    rewardText->SetText("+" + NumberUtility::Simplify(task->reward));
}

void ChickenClickerEarnTaskListItem::UpdateData() {
    const ChickenClickerEarnPanelHandler& earn = event->EarnPanel();
    titleText->SetText(task->title.GetValue());
    waitText->SetText(task->waitText.GetValue());
    const bool isClaimed = earn.IsTaskClaimed(*task), canClaim = earn.CanClaimTask(*task);
    // Being opened is not enough to count as waiting, since a task stays used once its reward can
    // be claimed or has been. A link opened a moment ago gives false, false and true here, so the
    // time left is shown; when the wait is over, canClaim turns true and the claim button takes
    // its place.
    const bool isWaiting = !isClaimed && !canClaim && earn.IsTaskUsed(*task);
    claimed->SetActive(isClaimed);
    claim->SetActive(canClaim);
    used->SetActive(isWaiting);
    // What remains when no other state holds: the link has not been opened yet.
    use->SetActive(!isClaimed && !canClaim && !isWaiting);
    // The time left has a meaning only during the wait, so the text is left alone otherwise.
    if (isWaiting) leftTimeText->SetText(ClockText(std::chrono::seconds(earn.GetTaskLeftTime(*task))));
}

void ChickenClickerEarnTaskListItem::OnClick() {
    ChickenClickerEarnPanelHandler& earn = event->EarnPanel();
    // One click method serves the whole row. Whatever cannot be claimed goes to UseTask, which
    // includes a click during the wait.
    earn.CanClaimTask(*task) ? earn.ClaimTask(*task) : earn.UseTask(*task);
}

void ChickenClickerEarnTaskListItem::Describe(Fields& field) {
    Base::Describe(field);
    field("icon", icon);
    field("titleText", titleText);
    field("rewardText", rewardText);
    field("waitText", waitText);
    field("leftTimeText", leftTimeText);
    field("use", use);
    field("used", used);
    field("claim", claim);
    field("claimed", claimed);
    field.Call("OnClick", &ChickenClickerEarnTaskListItem::OnClick);
}

void ChickenClickerHeaderListItem::Setup(const ChickenClickerHeader& header) {
    text->SetText(header.text.GetValue());
    // A negative place counts as 0. Without the max, the cast would turn -1 into the largest
    // possible index.
    GetNode().SetIndex(static_cast<std::size_t>(std::max(header.index, 0)));
}

void ChickenClickerHeaderListItem::Describe(Fields& field) {
    Base::Describe(field);
    field("text", text);
}

void ChickenClickerLobbyEarnPanel::Setup(ChickenClickerEventController& newEvent) {
    event = newEvent;
    // Each call adds copies to the list, so Setup is meant to run once per panel.
    AddRows();
    // The row advertises the last of the daily gifts, not today's. The data must list at least
    // one.
    const std::int64_t lastReward = event->Data().earn.dailyRewards.back().reward;
    dailyRewardText->SetText("+" + GroupedText(lastReward));
    const double eggsPerRial = event->Data().eggsPerRial;
    // With a rate of 0 purchases bring no eggs, so the row is hidden. At 0.5 eggs per rial, the
    // text would promise 5,000 for the 10,000 rials of ShownRials.
    purchaseReward->SetActive(eggsPerRial > 0);
    purchaseRewardText->SetText(Localized("ChickenClicker/Earn/PurchaseReward", GroupedText(eggsPerRial * ShownRials)));
}

// The data give each row its place, except for the tasks, which fill the places between. Headings are placed last, so
// their places count all other rows.
void ChickenClickerLobbyEarnPanel::AddRows() {
    const ChickenClickerEarn& earn = event->Data().earn;
    for (const ChickenClickerEarnTask& task : earn.tasks) {
        Node& row = taskMolde->GetNode().Copy(*rows);
        row.SetActive(true);
        // Read before the row is added to the vector, so the first task gets place 0 and the next
        // one 1.
        row.SetIndex(tasks.size());
        tasks.push_back(*row.Get<ChickenClickerEarnTaskListItem>());
        tasks.back()->Setup(*event, task);
    }
    // These rows exist already and are only moved. They go in after the tasks, because their
    // places refer to a list that has the tasks in it.
    dailyRewards->SetIndex(static_cast<std::size_t>(std::max(earn.dailyRewardTaskIndex, 0)));
    purchaseReward->SetIndex(static_cast<std::size_t>(std::max(earn.purchaseRewardTaskIndex, 0)));
    prizeCode->SetIndex(static_cast<std::size_t>(std::max(earn.prizeCodeTaskIndex, 0)));
    // Headings are placed in the order of the data, so each place also counts the headings that
    // came before it.
    for (const ChickenClickerHeader& header : earn.headers) {
        Node& row = headerMolde->GetNode().Copy(*rows);
        row.SetActive(true);
        row.Get<ChickenClickerHeaderListItem>()->Setup(header);
    }
}

void ChickenClickerLobbyEarnPanel::UpdateData() {
    for (const Ref<ChickenClickerEarnTaskListItem>& task : tasks) task->UpdateData();
    // The mark stands for "nothing to claim now", which is the opposite of what the handler is
    // asked.
    dailyRewardsClaimed->SetActive(!event->EarnPanel().CanClaimDailyReward());
}

void ChickenClickerLobbyEarnPanel::OnDailyRewardsClick() { Popup_ChickenClickerDailyRewards::Open(*event); }

void ChickenClickerLobbyEarnPanel::OnShopClick() {
    // Leads to the game's main shop, not to the event's wheat shop, since
    // ChickenClickerPurchaseHandler also counts what is paid outside the event.
    ServiceLocator::Find<ShopPopupCreator>().TrySetupMainShop("map", {});
}

void ChickenClickerLobbyEarnPanel::OnPrizeCodeClick() {
    // The popup opens asynchronously, so it gets its handler in the callback, once it exists.
    OpenPopupAsync<Popup_ChickenClickerPrizeCode>(
        "liveops/chickenclicker/Popup_ChickenClickerPrizeCode",
        {*this, [this](Popup_ChickenClickerPrizeCode& popup) { popup.Setup(event->PrizeCodes()); }});
}

void ChickenClickerLobbyEarnPanel::Describe(Fields& field) {
    Base::Describe(field);
    field("rows", rows);
    field("taskMolde", taskMolde);
    field("headerMolde", headerMolde);
    field("dailyRewards", dailyRewards);
    field("dailyRewardText", dailyRewardText);
    field("dailyRewardsClaimed", dailyRewardsClaimed);
    field("purchaseReward", purchaseReward);
    field("purchaseRewardText", purchaseRewardText);
    field("prizeCode", prizeCode);
    // Nothing here calls the click methods directly. They are reached by these names, so a name
    // must change together with whatever refers to it.
    field.Call("OnDailyRewardsClick", &ChickenClickerLobbyEarnPanel::OnDailyRewardsClick);
    field.Call("OnShopClick", &ChickenClickerLobbyEarnPanel::OnShopClick);
    field.Call("OnPrizeCodeClick", &ChickenClickerLobbyEarnPanel::OnPrizeCodeClick);
}

}  // namespace ChickenClicker
