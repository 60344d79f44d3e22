/*
 * Shows the event's leaderboard and puts the prize for its rank on each row. Setup gives the
 * shared board three callbacks, for its places, for loading and for finishing a row, and then
 * starts the first load. After that the panel listens for changes in the main data and loads again
 * when the handler asks for it.
 */
#include "liveops/events/chickenclicker/lobby/ChickenClickerLobbyLeaderboardPanel.h"

#include <algorithm>

#include "kit/ValueType.h"
#include "liveops/events/chickenclicker/ChickenClickerEventController.h"
#include "ui/rewards/Popup_RewardBubble.h"

namespace ChickenClicker {

const Named<ChickenClickerLobbyLeaderboardPanel, Base> named("ChickenClickerLobbyLeaderboardPanel");
const Named<ChickenClickerLeaderboardListItem, Base> namedItem("ChickenClickerLeaderboardListItem");

void ChickenClickerLeaderboardListItem::Setup(int rewardIndex, std::string newRewardText) {
    // Stored before the early return, so a row used again for a rank without a prize picture does
    // not keep its former text.
    rewardText = std::move(newRewardText);
    rankedReward->GetNode().SetActive(rewardIndex >= 0);
    if (rewardIndex < 0) return;
    // Ranks past the last picture share it: with 3 sprites, index 1 uses its own and index 5 uses
    // index 2.
    const std::size_t look = std::min(static_cast<std::size_t>(rewardIndex), rewardSprites.size() - 1);
    rankedReward->SetSprite(rewardSprites.at(look));
}

void ChickenClickerLeaderboardListItem::OnBubbleClick() {
    if (!rewardText.empty())
        GameManager::Instance()->OpenPopup<Popup_RewardBubble>(rankedReward->GetNode(), rewardText);
}

void ChickenClickerLeaderboardListItem::Describe(Fields& field) {
    Base::Describe(field);
    field("rewardSprites", rewardSprites);
    field("rankedReward", rankedReward);
    field.Call("OnBubbleClick", &ChickenClickerLeaderboardListItem::OnBubbleClick);
}

Delegate<EventBoardRow&, const BoardPlace&> ShowRankedRewards(const ChickenClickerLeaderboardPanelHandler& handler) {
    // The handler is captured by reference and must outlive the callback. Each row's node must
    // also carry a ChickenClickerLeaderboardListItem, as the result of Get is used unchecked.
    return {handler, [&handler](EventBoardRow& row, const BoardPlace& place) {
                row.GetNode().Get<ChickenClickerLeaderboardListItem>()->Setup(handler.GetRankedRewardIndex(place.rank),
                                                                              handler.GetRankedRewardText(place.rank));
            }};
}

void ChickenClickerLobbyLeaderboardPanel::Setup(ChickenClickerEventController& newEvent) {
    event = newEvent;
    ChickenClickerLeaderboardPanelHandler& handler = event->LeaderboardPanel();
    board->Setup({.places = {handler, &ChickenClickerLeaderboardPanelHandler::Places},
                  .load = {handler, &ChickenClickerLeaderboardPanelHandler::SyncAndLoad},
                  .complete = ShowRankedRewards(handler)});
    // Comes after the board's Setup, which supplies the callback that loads.
    board->Load();
    dataChanged = event->Main().OnDataChanged.Connect(*this, &ChickenClickerLobbyLeaderboardPanel::SyncProfit);
}

void ChickenClickerLobbyLeaderboardPanel::SyncProfit() {
    // Data can change often, so the handler decides whether a change is worth another load.
    if (event->LeaderboardPanel().ShouldSyncProfit()) board->Load();
}

void ChickenClickerLobbyLeaderboardPanel::Describe(Fields& field) {
    Base::Describe(field);
    field("board", board);
}

}  // namespace ChickenClicker
