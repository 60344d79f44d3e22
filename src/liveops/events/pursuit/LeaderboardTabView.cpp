/*
 * Shows the badge ranking and, after the end of play, the state of the player's prize. The shared
 * EventBoard asks the `ranks` model for places, loading and prizes, and calls back CompleteRow,
 * which fills in the parts of a row that only this event has. Changed badges do not load the board
 * directly: they set a flag that the next Render uses up. What can be claimed is decided by the
 * model alone, and Render turns its answers into one text.
 */
#include <fmt/format.h>

#include "kit/ValueType.h"
#include "liveops/events/common/EventBoard.h"
#include "liveops/events/pursuit/LotteryPrizeConfig.h"
#include "liveops/events/pursuit/TabView.h"
#include "shell/framework/Localization.h"

namespace MissionPursuit {

namespace {

// What this board adds to each row: the prizes that the badges have reached, and the prize for the rank.
class LeaderboardPlayerView : public Base {
  public:
    void Show(const BoardPlace& place, const MissionLotteryMetaData& lottery, int rewardIcon);

    void Describe(Fields& field) override;

  private:
    Ref<Node> lotteryPrizes;               // a picture for each of the first prizes
    Ref<Image> prizeImage;                 // of the section
    std::vector<std::string> rewardIcons;  // higher numbers use the last one
};

const Named<LeaderboardPlayerView, Base> namedPlayer("MissionPursuit.LeaderboardPlayerView");

void LeaderboardPlayerView::Show(const BoardPlace& place, const MissionLotteryMetaData& lottery, int rewardIcon) {
    const std::vector<MissionLotteryMetaData::Segment>& segments = lottery.segments;
    // The loop runs over the pictures in the layout, not over the segments. With 5 pictures and 3
    // segments, the last two are hidden; segments beyond the fifth would not be shown.
    for (std::size_t i = 0; i < lotteryPrizes->ChildCount(); ++i) {
        Node& slot = lotteryPrizes->ChildAt(i);
        slot.SetActive(i < segments.size());
        if (i >= segments.size()) continue;
        // Reaching the exact number is enough: a segment at 50 badges is open with a score of 50.
        const bool isReached = place.score >= segments[i].badges;
        slot.Get<Image>()->SetSprite(LotteryPrizeConfig::PictureOf(segments[i].prize, isReached));
    }
    // With 4 icons, `rewardIcon` 7 becomes 3, and a negative number becomes 0.
    const int last = static_cast<int>(rewardIcons.size()) - 1;
    prizeImage->SetSprite(rewardIcons.at(std::clamp(rewardIcon, 0, last)));
}

void LeaderboardPlayerView::Describe(Fields& field) {
    Base::Describe(field);
    field("lotteryPrizes", lotteryPrizes);
    field("prizeImage", prizeImage);
    field("rewardIcons", rewardIcons);
}

// Shows who has the most badges. After the end of play, the player claims his prize here.
class LeaderboardTabView : public TabView {
  public:
    bool IsThere(const MissionPursuitController& event) const override { return event.leaderboardTab.IsThere(); }
    bool HasNews() const override { return pursuit->leaderboardTab.CanClaim(); }
    void OnClaimClick() { pursuit->leaderboardTab.Claim(); }

    void Describe(Fields& field) override;

  protected:
    void OnSetup() override;
    void Render() override;

  private:
    void CompleteRow(EventBoardRow& row, const BoardPlace& place) const;

    Connection changed, badgesChanged;
    bool isBoardOutdated = false;  // it does not show the latest badges
    Ref<EventBoard> board;
    Ref<Node> claim;  // this and the next three only after the end of play
    Ref<Node> claimPrize;
    Ref<Node> claimButton;
    Ref<TextAdapter> claimText;
};

const Named<LeaderboardTabView, Base> namedLeaderboardTabView("MissionPursuit.LeaderboardTabView");

void LeaderboardTabView::OnSetup() {
    LeaderboardTabViewable& ranks = pursuit->leaderboardTab;
    changed = ranks.Changed.Connect(*this, &LeaderboardTabView::MarkChanged);
    // Only the flag is set here, so several changes before the next Render cost a single load.
    const auto onBadgesChanged = [this] {
        isBoardOutdated = true;
        MarkChanged();
    };
    badgesChanged = pursuit->lobby.BadgesChanged.Connect(*this, onBadgesChanged);
    board->Setup({.places = {ranks, &LeaderboardTabViewable::Places},
                  .load = {ranks, &LeaderboardTabViewable::Load},
                  .prizeOf = {ranks, &LeaderboardTabViewable::PrizeOf},
                  .complete = {*this, &LeaderboardTabView::CompleteRow}});
    board->Load();
}

// The row's node must carry a LeaderboardPlayerView. A rank outside all sections still gets a
// picture, the one with number 0.
void LeaderboardTabView::CompleteRow(EventBoardRow& row, const BoardPlace& place) const {
    const auto section = pursuit->leaderboardTab.SectionOf(place.rank);
    row.GetNode().Get<LeaderboardPlayerView>()->Show(place, pursuit->lobby.data.lottery,
                                                     section ? section->rewardIcon : 0);
}

void LeaderboardTabView::Render() {
    // The flag is cleared before loading starts, so badges that change while the board loads set
    // it again and are not missed.
    if (std::exchange(isBoardOutdated, false)) board->Load();
    // During play the layout has none of the claim nodes, so nothing below may run then.
    if (!claim) return;
    const LeaderboardTabViewable& ranks = pursuit->leaderboardTab;
    claimButton->SetActive(ranks.CanClaim());
    // The order matters. After a restart the ranks are not final until the board has been loaded,
    // yet a claimed prize must not read as awaited, so IsClaimed is asked before IsRankAwaited.
    const std::string_view standing = ranks.CanClaim()        ? "CanClaim"
                                      : ranks.IsClaimed()     ? "Claimed"
                                      : ranks.IsRankAwaited() ? "Awaited"
                                                              : "NoPrize";
    claimPrize->SetActive(standing != "NoPrize");
    claimText->SetText(Localized(fmt::format("MissionPursuit/Rank/{}", standing)));
}

void LeaderboardTabView::Describe(Fields& field) {
    TabView::Describe(field);
    field("board", board);
    field("claim", claim, {.optional = true});
    field("claimPrize", claimPrize, {.optional = true});
    field("claimButton", claimButton, {.optional = true});
    field("claimText", claimText, {.optional = true});
    // The button finds the handler by this text, so it must match the name used in the layout.
    field.Call("OnClaimClick", &LeaderboardTabView::OnClaimClick);
}

}  // namespace

}  // namespace MissionPursuit
