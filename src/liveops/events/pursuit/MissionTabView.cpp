/*
 * Draws the tab with the day's missions, the dice and the reward they lead to, other ways to earn
 * badges, and the prizes that badges bring. The state lives in pursuit; the tab itself remembers
 * just the day and the badges it last showed. A claim goes through pursuit->missionTab first, and
 * then the amounts go to the overlay with a starting point on the screen. The Changed signal or a
 * new number of badges marks the tab as changed, and Render fills it again. Update moves the two
 * bars and sets the timer text between renders.
 */
#include <algorithm>
#include <fmt/format.h>

#include "economy/view/shop/ShopPopupCreator.h"
#include "kit/Numbers.h"
#include "kit/ValueType.h"
#include "liveops/events/pursuit/LotteryPrizeConfig.h"
#include "liveops/events/pursuit/PursuitMissionView.h"
#include "liveops/events/pursuit/TabView.h"
#include "runtime/interface/Control.h"
#include "runtime/interface/Image.h"
#include "runtime/interface/Layout.h"
#include "runtime/interface/ReadingOrder.h"
#include "runtime/interface/ScrollView.h"
#include "runtime/scene/Time.h"
#include "runtime/templates/Template.h"
#include "shell/framework/GameManager.h"
#include "shell/framework/Localization.h"
#include "ui/level/LevelInfoOpener.h"

namespace MissionPursuit {

namespace {

// Dice that the player gets on his way through the missions of the day.
class DiceRewardView : public Base {
  public:
    void Setup(const MissionTabMetaData::DiceReward& reward, float part);  // how far along the way it is, from 0 to 1
    // Hides the body and not the whole node, which keeps its place among its siblings and still
    // gives OnClaim a position to start from.
    void ShowClaimed(bool isClaimed) { body->SetActive(!isClaimed); }

    void Describe(Fields& field) override;

  private:
    Ref<Node> body;
    Ref<TextAdapter> amountText;
};

// A prize that the player reaches with a certain number of badges.
class LotterySegmentItemView : public Base {
  public:
    void Setup(const MissionLotteryMetaData::Segment& segment, bool isReached);

    void Describe(Fields& field) override;

  private:
    Ref<Image> picture;
    Ref<TextAdapter> badgesText;
};

// The missions of the day, what they bring, and other ways to get badges.
class MissionTabView : public TabView {
  public:
    // True while a shown mission or the day's reward waits to be claimed. Dice do not count, as
    // they come without a tap.
    bool HasNews() const override { return pursuit->missionTab.HasNews(); }

    void OnClaimRewardClick();
    void OnPlayClick();
    void OnShopClick();

    void Describe(Fields& field) override;

  protected:
    void OnSetup() override;
    void Render() override;
    void Update() override;

  private:
    void ShowMissions();
    void ShowDiceRewards();
    void ShowReward();
    void ShowPassiveTasks();
    void ShowLottery();
    void ScrollLottery(int badges);
    void OnClaim(MissionViewable& mission);

    Connection changed;
    float smooth = 10;  // how fast the bars follow
    // The stored day for which the dice were last laid out, -1 before the first time.
    int shownDay = -1;
    // The badges that Update saw last, -1 before the first time.
    int shownBadges = -1;

    Ref<Node> missionList;
    Ref<Node> emptyMissions;

    Ref<Image> progressBar;
    Ref<TextAdapter> progressText;
    // Its children stand in the same order as the day's dices, so one index serves for both.
    Ref<Node> diceRewards;
    Ref<DiceRewardView> diceRewardMolde;  // inactive

    Ref<TextAdapter> rewardBadgesText;
    Ref<TextAdapter> rewardDicesText;
    Ref<Button> claimRewardButton;
    Ref<Node> rewardClaimed;
    Ref<Node> rewardNotClaimed;
    Ref<TextAdapter> dayTimerText;

    Ref<Node> levelTask;
    Ref<TextAdapter> levelToBadgesText;
    Ref<Node> badgeTask;
    Ref<TextAdapter> rialsToBadgeText;
    Ref<Node> diceTask;
    Ref<TextAdapter> rialsToDiceText;

    Ref<Node> lottery;  // hidden if there are no prizes
    Ref<ScrollView> lotteryScroll;
    Ref<Node> lotterySegments;
    Ref<LotterySegmentItemView> lotterySegmentMolde;  // inactive
    Ref<Image> lotteryBar;
    Ref<TextAdapter> lotteryText;
    Ref<Node> lotteryFinished;
};

const Named<DiceRewardView, Base> namedDice("MissionPursuit.DiceRewardView");
const Named<LotterySegmentItemView, Base> namedSegment("MissionPursuit.LotterySegmentItemView");
const Named<MissionTabView, Base> namedMissionTabView("MissionPursuit.MissionTabView");

// Shows the server's text, or the game's own if the server has sent none.
void ShowTask(Node& task, TextAdapter& text, const std::string& serverText, std::string_view term, int number) {
    // A number of zero or less hides the task, even if the server has sent a text for it.
    task.SetActive(number > 0);
    text.SetText(serverText.empty() ? Localized(term, GroupedText(std::int64_t{number})) : serverText);
}

void Follow(Image& bar, float target, float part) {
    bar.SetFillAmount(bar.FillAmount() + (target - bar.FillAmount()) * part);
}

}  // namespace

// --- Rewards along the way

void DiceRewardView::Setup(const MissionTabMetaData::DiceReward& reward, float part) {
    amountText->SetText(std::to_string(reward.amount));
    // A step beyond the number of missions gives a part above 1, or below 0 if read from the
    // right. The clamp keeps such dice at the end of the way.
    const float place = std::clamp(part, 0.f, 1.f);
    // Both anchors are the same point, so the node sits on the way at that place and is not
    // stretched along it.
    GetNode().SetAnchors({place, 0.5f}, {place, 0.5f});
    SetVisible(true);
}

void DiceRewardView::Describe(Fields& field) {
    Base::Describe(field);
    field("body", body);
    field("amountText", amountText);
}

void LotterySegmentItemView::Setup(const MissionLotteryMetaData::Segment& segment, bool isReached) {
    badgesText->SetText(std::to_string(segment.badges));
    picture->SetSprite(LotteryPrizeConfig::PictureOf(segment.prize, isReached));
    SetVisible(true);
}

void LotterySegmentItemView::Describe(Fields& field) {
    Base::Describe(field);
    field("badgesText", badgesText);
    field("picture", picture);
}

// --- The tab

void MissionTabView::OnSetup() { changed = pursuit->missionTab.Changed.Connect(*this, &MissionTabView::MarkChanged); }

// Fills everything but the two bars and the timer text, which belong to Update.
void MissionTabView::Render() {
    ShowMissions();
    ShowDiceRewards();
    ShowReward();
    ShowPassiveTasks();
    ShowLottery();
}

void MissionTabView::ShowMissions() {
    while (missionList->ChildCount() > 0) missionList->ChildAt(0).DestroyNow();
    const Ptr<const Template> row = Template::Find("liveops/pursuit/PursuitMissionView");
    for (const auto& mission : pursuit->missionTab.Shown())
        row->Place<PursuitMissionView>(*missionList)->Setup(*mission, {*this, [this, &mission = *mission] {
                                                                           OnClaim(mission);
                                                                       }});
    // Claimed missions are replaced as long as the day has more, so an empty list means that none
    // is left to do.
    emptyMissions->SetActive(pursuit->missionTab.Shown().empty());
}

void MissionTabView::OnClaim(MissionViewable& mission) {
    const MissionTabViewable& day = pursuit->missionTab;
    const std::vector<MissionTabMetaData::DiceReward>& dices = day.GetCurrentDay().dices;
    // Claim gives out dice by itself and does not report them. So the dice that are unclaimed now
    // are noted and looked at again afterwards: if the third mission brings the dice at place 0,
    // that place is in the list and turns up as claimed.
    std::vector<std::size_t> waiting;
    for (std::size_t place = 0; place < dices.size(); ++place)
        if (!day.IsDiceRewardClaimed(place)) waiting.push_back(place);
    // The position and the badges must be read before Claim, which destroys the claimed mission
    // when the next one takes its place. The reference is not valid after that.
    const Vector3 start = missionList->FindNode(mission.Id())->WorldPosition();
    const int badges = mission.Badges();
    pursuit->missionTab.Claim(mission);
    overlay->Claim("badge", badges, start);
    for (const std::size_t place : waiting)
        if (day.IsDiceRewardClaimed(place))
            overlay->Claim("dice", dices[place].amount, diceRewards->ChildAt(place).WorldPosition());
}

void MissionTabView::ShowDiceRewards() {
    const MissionTabViewable& day = pursuit->missionTab;
    const std::vector<MissionTabMetaData::DiceReward>& dices = day.GetCurrentDay().dices;
    const int today = pursuit->lobby.stored.currentDay.Get();
    // The nodes are built only when the day changes. Within a day they stay, and just their
    // claimed state is set below.
    if (std::exchange(shownDay, today) != today) {
        while (diceRewards->ChildCount() > 0) diceRewards->ChildAt(0).DestroyNow();
        // At least 1, so that a day without playable missions does not divide by zero.
        const float count = static_cast<float>(std::max(day.MissionsCount(), 1));
        for (const MissionTabMetaData::DiceReward& reward : dices) {
            const float way = static_cast<float>(reward.step) / count;
            // The way is mirrored for languages read from the right: step 2 of 8 stands at 0.25,
            // or there at 0.75.
            const float place = ReadingOrder::IsFromTheRight() ? 1 - way : way;
            diceRewardMolde->GetNode().Copy(*diceRewards).Get<DiceRewardView>()->Setup(reward, place);
        }
    }
    for (std::size_t place = 0; place < dices.size(); ++place)
        diceRewards->ChildAt(place).Get<DiceRewardView>()->ShowClaimed(day.IsDiceRewardClaimed(place));
}

void MissionTabView::ShowReward() {
    const MissionTabViewable& day = pursuit->missionTab;
    progressText->SetText(fmt::format("{}/{}", day.ClaimedMissions(), day.MissionsCount()));
    rewardBadgesText->SetText(std::to_string(day.GetCurrentDay().rewardBadges));
    rewardDicesText->SetText(std::to_string(day.GetCurrentDay().rewardDices));
    // Until all missions are claimed the button is visible but cannot be pressed. Once the reward
    // is claimed it disappears and rewardClaimed takes over.
    claimRewardButton->SetInteractable(day.CanClaimReward());
    claimRewardButton->GetNode().SetActive(!day.IsRewardClaimed());
    rewardClaimed->SetActive(day.IsRewardClaimed());
    rewardNotClaimed->SetActive(!day.IsRewardClaimed());
}

void MissionTabView::OnClaimRewardClick() {
    // ClaimReward checks again whether the reward is due and returns an empty Income if not, so a
    // second tap shows nothing.
    const Income reward = pursuit->missionTab.ClaimReward();
    if (reward.badges > 0) overlay->Claim("badge", reward.badges, rewardBadgesText->GetNode().WorldPosition());
    if (reward.dices > 0) overlay->Claim("dice", reward.dices, rewardDicesText->GetNode().WorldPosition());
}

void MissionTabView::ShowPassiveTasks() {
    const MissionPassiveTasksMetaData& tasks = pursuit->lobby.data.passiveTasks;
    ShowTask(*levelTask, *levelToBadgesText, tasks.levelToBadgesText, "MissionPursuit/Task/Level",
             tasks.badgesPerLevel);
    ShowTask(*badgeTask, *rialsToBadgeText, tasks.rialsToBadgeText, "MissionPursuit/Task/Badge", tasks.rialsPerBadge);
    ShowTask(*diceTask, *rialsToDiceText, tasks.rialsToDiceText, "MissionPursuit/Task/Dice", tasks.rialsPerDice);
}

void MissionTabView::ShowLottery() {
    const MissionLotteryMetaData& prizes = pursuit->lobby.data.lottery;
    const int badges = pursuit->leaderboardTab.Badges();
    lottery->SetActive(!prizes.segments.empty());
    // Without prizes the rest stays as it was, hidden under the lottery node.
    if (prizes.segments.empty()) return;
    while (lotterySegments->ChildCount() > 0) lotterySegments->ChildAt(0).DestroyNow();
    // Built again on each render, unlike the dice, because the picture depends on the badges. With
    // 12 badges, prizes at 5 and 10 are reached and one at 20 is not.
    for (const MissionLotteryMetaData::Segment& segment : prizes.segments)
        lotterySegmentMolde->GetNode()
            .Copy(*lotterySegments)
            .Get<LotterySegmentItemView>()
            ->Setup(segment, badges >= segment.badges);
    ScrollLottery(badges);
    const LotteryProgress progress = prizes.GetProgress(badges);
    lotteryText->SetText(fmt::format("{}/{}", progress.current, progress.length));
    lotteryText->GetNode().SetActive(!progress.IsFinished());
    lotteryFinished->SetActive(progress.IsFinished());
}

// A few prizes stand in the middle. If there are many, the list scrolls to the next one.
void MissionTabView::ScrollLottery(int badges) {
    constexpr float Margin = 12;
    const MissionLotteryMetaData& prizes = pursuit->lobby.data.lottery;
    // The copies were made just now, and the size read below has to include them.
    Layout::Rebuild(*lotterySegments);
    Node& view = lotteryScroll->GetNode();
    // The view is as wide as its prizes, but leaves a margin on both sides: in a lottery 600 wide
    // it takes at most 576, while prizes 300 wide get a view of 300.
    view.SetSize({std::min(lotterySegments->Size().x, lottery->Size().x - 2 * Margin), view.Size().y});
    // The index of the last prize, but at least 1, so that a single prize does not divide by zero.
    // With 5 prizes it is 4, and index 2 scrolls to 0.5.
    const auto last = static_cast<float>(std::max<std::size_t>(prizes.segments.size(), 2) - 1);
    lotteryScroll->SetPosition({static_cast<float>(prizes.GetSegmentIndex(badges)) / last, 1});
}

void MissionTabView::Update() {
    const int badges = pursuit->leaderboardTab.Badges();
    // Compared on every call, and marked before the base class has its turn.
    if (std::exchange(shownBadges, badges) != badges) MarkChanged();
    TabView::Update();
    const MissionTabViewable& day = pursuit->missionTab;
    // With smooth at 10, a frame of 0.02 seconds covers 0.2 of the distance. From 0.1 seconds on
    // the bar goes straight to its target, and the clamp keeps it from overshooting.
    const float part = std::clamp(smooth * Time::Delta(), 0.f, 1.f);
    const int count = day.MissionsCount();
    // A day without missions shows a full bar, in line with CanClaimReward, which then counts the
    // day as done.
    Follow(*progressBar, count > 0 ? static_cast<float>(day.ClaimedMissions()) / static_cast<float>(count) : 1, part);
    Follow(*lotteryBar, pursuit->lobby.data.lottery.GetProgress(badges).DonePart(), part);
    dayTimerText->SetText(pursuit->lobby.GetDayRemainedText());
}

// --- Ways to more badges

void MissionTabView::OnPlayClick() {
    GetNode().FindAbove<GameState>()->Close();
    // This call is static and needs nothing from the view, whose surrounding state has just been
    // told to close.
    LevelInfoOpener::TryToOpenLevelInfo({});
}

// Unlike OnPlayClick, this does not close the state around the tab.
void MissionTabView::OnShopClick() { ServiceLocator::Find<ShopPopupCreator>().TrySetupMainShop("mission_pursuit", {}); }

// Nothing else in this class sets the references, so a new one has to be listed here too. The
// connection and the last shown day and badges are left out, as they belong to the running tab.
void MissionTabView::Describe(Fields& field) {
    TabView::Describe(field);
    field("smooth", smooth);
    field("missionList", missionList);
    field("emptyMissions", emptyMissions);
    field("progressBar", progressBar);
    field("progressText", progressText);
    field("diceRewards", diceRewards);
    field("diceRewardMolde", diceRewardMolde);
    field("rewardBadgesText", rewardBadgesText);
    field("rewardDicesText", rewardDicesText);
    field("claimRewardButton", claimRewardButton);
    field("rewardClaimed", rewardClaimed);
    field("rewardNotClaimed", rewardNotClaimed);
    field("dayTimerText", dayTimerText);
    field("levelTask", levelTask);
    field("levelToBadgesText", levelToBadgesText);
    field("badgeTask", badgeTask);
    field("rialsToBadgeText", rialsToBadgeText);
    field("diceTask", diceTask);
    field("rialsToDiceText", rialsToDiceText);
    field("lottery", lottery);
    field("lotteryScroll", lotteryScroll);
    field("lotterySegments", lotterySegments);
    field("lotterySegmentMolde", lotterySegmentMolde);
    field("lotteryBar", lotteryBar);
    field("lotteryText", lotteryText);
    field("lotteryFinished", lotteryFinished);
    // The click handlers are handed out by name, and no code in this class connects them to the
    // buttons. A changed name must be changed wherever it is referred to.
    field.Call("OnClaimRewardClick", &MissionTabView::OnClaimRewardClick);
    field.Call("OnPlayClick", &MissionTabView::OnPlayClick);
    field.Call("OnShopClick", &MissionTabView::OnShopClick);
}

}  // namespace MissionPursuit
