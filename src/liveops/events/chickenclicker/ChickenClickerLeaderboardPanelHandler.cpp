#include "liveops/events/chickenclicker/ChickenClickerLeaderboardPanelHandler.h"

#include <algorithm>
#include <limits>

#include "foundation/base/TimeScheduler.h"

namespace ChickenClicker {

namespace {

constexpr std::int64_t PauseAfterFailure = 60;

}  // namespace

// Sends what the server has not heard of yet. The game may have been closed just after the player bought a farm, and he
// may not open the lobby again before play is over.
ChickenClickerLeaderboardPanelHandler::ChickenClickerLeaderboardPanelHandler(const ChickenClickerEventMetaData& data,
                                                                             const ChickenClickerMainHandler& main)
    : data(data), main(main) {
    ServiceLocator::Find<TimeScheduler>().Schedule(0.5f, {*this, &ChickenClickerLeaderboardPanelHandler::SendProfit});
}

void ChickenClickerLeaderboardPanelHandler::SendProfit() {
    if (main.HasServer() && !main.IsFinished()) score.Send();
}

// The board shows what the farms bring now, not the sum of all that they have ever brought. So whatever the server
// already has, also from another phone, must not be added again. EventScore stores both of these values.
int ChickenClickerLeaderboardPanelHandler::Earned() const {
    const std::int64_t fromElsewhere = PersistentInt(key + "_Total").Get() - std::int64_t(PersistentInt(key).Get());
    return static_cast<int>(
        std::clamp<std::int64_t>(main.Profit() - fromElsewhere, 0, std::numeric_limits<int>::max()));
}

bool ChickenClickerLeaderboardPanelHandler::ShouldSyncProfit() const {
    if (lastFailure > 0) return main.Clock().Now() - lastFailure >= PauseAfterFailure;
    return main.Profit() > sentProfit;
}

void ChickenClickerLeaderboardPanelHandler::SyncAndLoad(Delegate<ServerRequestingResult> onDone) {
    sentProfit = main.Profit();
    lastFailure = 0;
    const auto note = [this, onDone](ServerRequestingResult result) {
        if (result != ServerRequestingResult::Success) lastFailure = main.Clock().Now();
        onDone(result);
    };
    score.Load({*this, note});
}

BoardPlaces ChickenClickerLeaderboardPanelHandler::PlacesOn(const PlayersLeaderboard& board,
                                                            const std::optional<RankingInfo>& ranking) {
    BoardPlaces places(board, ranking);
    if (!places.mine && !places.all.empty()) places.mine = {.name = board.PlayerUsername, .isMine = true};
    return places;
}

int ChickenClickerLeaderboardPanelHandler::GetRankedRewardIndex(int rank) const {
    const auto reaches = [rank](int last) { return last >= rank; };
    const auto found = std::ranges::find_if(data.rankedRewards, reaches);
    return rank < 1 || found == data.rankedRewards.end() ? -1 : static_cast<int>(found - data.rankedRewards.begin());
}

std::string ChickenClickerLeaderboardPanelHandler::GetRankedRewardText(int rank) const {
    const int index = GetRankedRewardIndex(rank);
    return index >= 0 && index < std::ssize(data.rankedRewardTexts) ? data.rankedRewardTexts[index] : "";
}

}  // namespace ChickenClicker
