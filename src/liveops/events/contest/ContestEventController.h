#pragma once

#include "clan/client/Events.h"
#include "clan/game/Events.h"
#include "foundation/base/SequentialSortedTaskChain.h"
#include "liveops/core/LiveEvent.h"
#include "liveops/events/common/BoardPlaces.h"
#include "liveops/events/common/LevelEarnings.h"
#include "liveops/events/common/LobbyLoading.h"
#include "liveops/events/common/MadeUpBoard.h"
#include "liveops/events/contest/ContestProfiler.h"

namespace Contest {

// A contest for badges. Won levels bring them, harder levels bring more, and the server ranks the players by them.
//
//     Running -> (its time is over) -> Calculating -> (the server has counted) -> Ended -> ClaimPrizes -> gone
//
// For a player without badges the contest ends with its time, once the server has confirmed that he has none.
class ContestEventController : public Living {
    using Event = ContestEventController;

  public:
    explicit ContestEventController(const ContestEventMetaData& data);
    static Standing StandingOf(const ContestEventMetaData& data);

    const ContestEventMetaData& Data() const { return data; }
    const ContestProfiler& Stored() const { return stored; }
    std::string Look(std::string_view name) const;  // the path of a template in the contest's look

    // --- Time, by the server's clock

    // The phase may change while a lobby or a level is open, so ask again with each LiveOpsAnsweredEvent.
    enum class Phase { Running, Calculating, Ended };
    Phase GetPhase() const;
    TimeSpan GetRemainedTime() const;             // to play
    TimeSpan GetCalculatingRemainedTime() const;  // until the server should have counted

    // --- Badges

    int Badges() const { return score.Total(); }  // in all; never falls
    bool IsRanked() const { return stored.isRanked.Get(); }
    int Available() const;  // for winning the current level, or the next one
    int AtStake() const;    // in the running level
    // What the last won level brought, for the win popup; none if the contest did not count it.
    std::optional<int> Credited() const { return credited; }
    // The factor for the badges of the next win.
    int Multiplier() const { return data.badgeEarningFormula.MultiplierAfter(stored.winsInARow.Get()); }

    // --- The boards

    // Sends the badges that were earned, and then loads the boards: the final ones once the contest has ended. While
    // the server counts, the boards are empty, and no request is sent. Each call is answered once.
    void LoadBoards(Delegate<ServerRequestingResult> onDone);
    // The same for a player who opens the lobby: he has to wait, is told about a failure, and may try again.
    void LoadLobby(Delegate<> onLoaded) { lobbyLoading.Begin(std::move(onLoaded)); }

    BoardPlaces Players() const;
    BoardPlaces Teams() const;
    RewardList PrizeOf(int rank) const { return data.playersPrizes.At(rank); }
    RewardList PrizeOfTeam(int rank) const { return data.teamsPrizes.At(rank); }

    // --- Rewards on the way

    void GiveIntroReward(Delegate<> onShown);  // only the first time; after that there is nothing to show

    Ptr<const Milestone> CurrentMilestone() const;  // the next one to claim; none after the last
    int MilestoneLength() const;                    // the badges from the one before to this one; 0 after the last
    int MilestoneProgress(int badges) const;        // how many of these a player with `badges` in all has
    bool CanClaimMilestone() const;
    void ClaimMilestone(Delegate<> onShown);  // calls back at once if there is nothing to claim

    // --- The end

    // Whether the final boards are loaded. Only then is it known what the player's place is worth, perhaps nothing.
    bool CanClaimPrizes() const { return areBoardsFinal && !stored.isFinished.Get(); }
    void ClaimPrizes(Delegate<> onShown);  // the player's and his team's; this ends the contest for him

    // For developers
    void Debug_AddBadges(int count);
    void Debug_End(EventLifeTimeStage stage);
    std::unique_ptr<MadeUpBoard> madeUpBoard;  // in place of the server's

  private:
    bool CanEarnBadges() const { return !data.IsSurelyOver() && !stored.isFinished.Get() && !stored.isOutOfTeam.Get(); }
    void OnLevelStarted() { credited.reset(); }
    void Credit(int badges);
    void OnCredited();
    void SendBadges();
    void AskForBadges();
    void OnAnswer(ServerRequestingResult);
    int MilestoneStart() const;  // the badges of the milestone before
    void OnTeamChanged();
    void OnMyTeamFetched(const Clan::OnMyTeamFetchedEvent& now);
    void OnMenuInFront();

    const ContestEventMetaData& data;
    const ContestProfiler stored{data};
    EventScore score{data,
                     data.Rules().rivals,
                     stored.syncedBadgesKey,
                     {*this, [this] { return stored.earnedBadges.Get(); }},
                     {*this, &Event::SendBadges}};
    bool areBoardsFinal = false;
    std::optional<Phase> askedIn;  // the phase in which the server was last asked about other phones
    LobbyLoading lobbyLoading{{*this, &Event::LoadBoards}};

    std::optional<int> credited;
    Hears<LevelStartedEvent> levelStarted{*this, &Event::OnLevelStarted};
    LevelEarnings levels;
    Hears<MainMenuInFrontEvent> menuInFront{*this, &Event::OnMenuInFront};
    Hears<Clan::OnTeamChangedEvent> teamChanged{*this, &Event::OnTeamChanged};
    Hears<Clan::OnMyTeamFetchedEvent> myTeamFetched{*this, &Event::OnMyTeamFetched};
};

}  // namespace Contest
