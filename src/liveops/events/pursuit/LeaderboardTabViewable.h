#pragma once

#include "foundation/base/SequentialSortedTaskChain.h"
#include "liveops/events/common/BoardPlaces.h"
#include "liveops/events/common/EventScore.h"
#include "liveops/events/common/MadeUpBoard.h"
#include "liveops/events/pursuit/LobbyViewable.h"

namespace MissionPursuit {

// Ranks players by their badges. When play is over, the player gets a prize for his rank.
class LeaderboardTabViewable : public Living {
  public:
    explicit LeaderboardTabViewable(LobbyViewable& lobby);

    bool IsThere() const { return madeUpBoard || IsServerKnown(); }
    int Badges() const { return score.Total(); }         // in all, with those that he has earned on other phones
    void Load(Delegate<ServerRequestingResult> onDone);  // sends new badges first
    BoardPlaces Places() const { return BoardPlaces(score.Players(), score.Ranking()); }

    // All ranks in a section of the board get the same prize.
    Ptr<const LeaderboardTabMetaData::Section> SectionOf(int rank) const;
    RewardList PrizeOf(int rank) const;

    // After play is over, the ranks are final once the server has counted the last badges and has sent the board.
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
    EventScore score{lobby.data,
                     Rivals::Players,
                     lobby.stored.syncedScoreKey,
                     {lobby, &LobbyViewable::EarnedBadges},
                     {*this, &LeaderboardTabViewable::SendSoon}};
    bool isRankFinal = false;
    bool isSendScheduled = false;
    Connection badgesChanged = lobby.BadgesChanged.Connect(*this, &LeaderboardTabViewable::SendSoon);
    Hears<LiveOpsAnsweredEvent> serverAnswered{*this, &LeaderboardTabViewable::SendSoon};  // a final board may exist
};

}  // namespace MissionPursuit
