#pragma once

#include "foundation/base/SequentialSortedTaskChain.h"
#include "liveops/events/common/BoardPlaces.h"
#include "liveops/events/common/EventScore.h"
#include "liveops/events/common/MadeUpBoard.h"
#include "liveops/events/pursuit/LobbyViewable.h"

namespace MissionPursuit {

// Badges rank the player among others. When play is over, his rank brings a prize.
class LeaderboardTabViewable : public Living {
  public:
    explicit LeaderboardTabViewable(LobbyViewable& lobby);

    bool IsThere() const { return madeUpBoard || IsServerKnown(); }
    void Load(Delegate<ServerRequestingResult> onDone);  // after what the server has not heard of yet
    BoardPlaces Places() const { return BoardPlaces(score.Players(), score.Ranking()); }

    // The last place of each section of the board, and what all of them get.
    Ptr<const LeaderboardTabMetaData::Section> SectionOf(int rank) const;
    RewardList PrizeOf(int rank) const;

    // Once play is over the ranks are final as soon as the server has counted the last badges, and told so.
    bool IsRankFinal() const { return isRankFinal; }
    bool IsRankAwaited() const { return !isRankFinal && !lobby.data.leaderboard.sections.empty(); }
    bool CanClaim() const;
    bool IsClaimed() const { return lobby.stored.leaderboard.Get().isClaimed; }
    void Claim();

    Signal<> Changed;
    std::unique_ptr<MadeUpBoard> madeUpBoard;  // for developers

  private:
    void SendSoon();
    PlaceKnown PlaceKnownNow() const;
    void AskForPlace();
    void LoadBoard(const Delegate<ServerRequestingResult>& onDone);
    void OnLoaded(ServerRequestingResult result, bool wasPlayOver);
    bool IsPlaySurelyOver() const;
    bool HasCountedAll() const;
    int OwnRank() const;

    LobbyViewable& lobby;
    EventScore score{lobby.data, Rivals::Players, lobby.stored.syncedScoreKey, {lobby, &LobbyViewable::Badges}};
    bool isRankFinal = false;
    bool isSending = false;
    Connection badgesChanged = lobby.BadgesChanged.Connect(*this, &LeaderboardTabViewable::SendSoon);
    Hears<LiveOpsAnsweredEvent> serverAnswered{*this, &LeaderboardTabViewable::SendSoon};  // there may be a last board
};

}  // namespace MissionPursuit
