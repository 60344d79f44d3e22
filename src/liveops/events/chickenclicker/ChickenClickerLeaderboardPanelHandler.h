#pragma once

#include "foundation/base/SequentialSortedTaskChain.h"
#include "liveops/events/chickenclicker/ChickenClickerMainHandler.h"
#include "liveops/events/common/BoardPlaces.h"
#include "liveops/events/common/EventScore.h"

namespace ChickenClicker {

// Ranks players by the eggs that their farms bring per hour.
class ChickenClickerLeaderboardPanelHandler : public Living {
  public:
    ChickenClickerLeaderboardPanelHandler(const ChickenClickerEventMetaData& data,
                                          const ChickenClickerMainHandler& main);

    // Whether the farms bring more than the server was last told. After a failure this is false for a minute.
    bool ShouldSyncProfit() const;
    void SyncAndLoad(Delegate<ServerRequestingResult> onDone);
    BoardPlaces Places() const { return PlacesOn(score.Players(), score.Ranking()); }
    // A player whose farms bring nothing is listed as well, without a rank.
    static BoardPlaces PlacesOn(const PlayersLeaderboard& board, const std::optional<RankingInfo>& ranking = {});

    int GetRankedRewardIndex(int rank) const;         // -1 beyond all prizes
    std::string GetRankedRewardText(int rank) const;  // empty beyond all prizes

  private:
    int Earned() const;
    void SendProfit();

    const ChickenClickerEventMetaData& data;
    const ChickenClickerMainHandler& main;
    const std::string key = KeyOf(data, "leaderboard") + "_currentSyncedProfit";
    EventScore score{data,
                     Rivals::Players,
                     key,
                     {*this, &ChickenClickerLeaderboardPanelHandler::Earned},
                     {*this, &ChickenClickerLeaderboardPanelHandler::SendProfit}};
    std::int64_t sentProfit = 0;
    std::int64_t lastFailure = 0;  // 0: none since the server was last told
    Hears<MainMenuInFrontEvent> menuInFront{*this, &ChickenClickerLeaderboardPanelHandler::SendProfit};
};

}  // namespace ChickenClicker
