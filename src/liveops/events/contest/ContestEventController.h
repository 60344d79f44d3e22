#pragma once

#include "clan/game/Events.h"
#include "foundation/base/SequentialSortedTaskChain.h"
#include "liveops/core/LiveEvent.h"
#include "liveops/events/common/BoardPlaces.h"
#include "liveops/events/common/LevelEarnings.h"
#include "liveops/events/common/LobbyLoading.h"
#include "liveops/events/common/MadeUpBoard.h"
#include "liveops/events/contest/ContestProfiler.h"

namespace Contest {

// A contest for badges: won levels bring them, the more the harder they are, and the server ranks by them.
//
//     Running -> (its time is over) -> Calculating -> (the server has counted) -> Ended -> ClaimPrizes -> gone
//
// Who has no badges is not waited for: for him it is gone with its time, once the server knows of none either.
class ContestEventController : public Living {
    using Contest = ContestEventController;

  public:
    explicit ContestEventController(const ContestEventMetaData& data);
    static Standing StandingOf(const ContestEventMetaData& data);

    const ContestEventMetaData& Data() const { return data; }
    const ContestProfiler& Stored() const { return stored; }
    std::string Look(std::string_view name) const;  // the path of a template in the contest's look

    // --- Time, by the server's clock

    // It changes while a lobby or a level is open: ask anew with each LiveOpsAnsweredEvent.
    enum class Phase { Running, Calculating, Ended };
    Phase GetPhase() const;
    TimeSpan GetRemainedTime() const;             // to play
    TimeSpan GetCalculatingRemainedTime() const;  // until the server should have counted

    // --- Badges

    int Badges() const { return score.Total(); }  // in all; never falls
    bool IsRanked() const { return stored.isRanked.Get(); }
    int Available() const;  // by winning the level that the player is in or comes to
    int AtStake() const;    // in the running level
    // By the level that was won last, for the win popup; none when the contest did not count it.
    std::optional<int> Credited() const { return credited; }
    // By which the next win's badges are multiplied, one of the formula's.
    int Multiplier() const { return data.badgeEarningFormula.MultiplierAfter(stored.winsInARow.Get()); }

    // --- The boards

    // Sends what was earned, and then loads them; once the contest has ended, the final ones. While the server counts,
    // nobody is asked, and they are empty. Each call ends in one answer.
    void LoadBoards(Delegate<ServerRequestingResult> onDone);
    // The same for who wants to see them: he waits, is told of a failure, and may try again.
    void LoadLobby(Delegate<> onLoaded) { lobbyLoading.Begin(std::move(onLoaded)); }

    BoardPlaces Players() const;
    BoardPlaces Teams() const;
    RewardList PrizeOf(int rank) const { return data.playersPrizes.At(rank); }
    RewardList PrizeOfTeam(int rank) const { return data.teamsPrizes.At(rank); }

    // --- Rewards on the way

    void GiveIntroReward(Delegate<> onShown);  // the first time; afterwards there is nothing to show

    Ptr<const Milestone> CurrentMilestone() const;  // the next one to claim; none after the last
    int MilestoneLength() const;                    // the badges from the one before to this one; 0 after the last
    int MilestoneProgress(int badges) const;        // so many of these the player has with that many in all
    bool CanClaimMilestone() const;
    void ClaimMilestone(Delegate<> onShown);  // called at once when there is nothing to claim

    // --- The end

    // The final boards are loaded. What the places are worth is known from then on, perhaps nothing.
    bool CanClaimPrizes() const { return areBoardsFinal && !stored.isFinished.Get(); }
    void ClaimPrizes(Delegate<> onShown);  // the player's, and his team's; the contest is over for him

    // For developers
    void Debug_AddBadges(int count);
    void Debug_End(EventLifeTimeStage stage);
    std::unique_ptr<MadeUpBoard> madeUpBoard;  // in place of the server's

  private:
    bool IsRunning() const { return !data.IsSurelyOver() && !stored.isFinished.Get(); }  // for the player
    void OnLevelStarted() { credited.reset(); }
    void Credit(int badges);
    void TellCredited();
    void SendBadges();
    void AskForBadges();
    void OnAnswer(ServerRequestingResult);
    int MilestoneStart() const;  // the badges of the one before
    void OnTeamChanged();

    const ContestEventMetaData& data;
    const ContestProfiler stored{data};
    EventScore score{
        data, data.Rules().rivals, stored.syncedBadgesKey, {*this, [this] { return stored.earnedBadges.Get(); }}};
    bool areBoardsFinal = false;
    std::optional<Phase> askedIn;  // for badges of other phones
    LobbyLoading lobbyLoading{{*this, &Contest::LoadBoards}};

    std::optional<int> credited;
    Hears<LevelStartedEvent> levelStarted{*this, &Contest::OnLevelStarted};
    LevelEarnings levels;
    Hears<MainMenuInFrontEvent> menuInFront{*this, &Contest::SendBadges};
    Hears<Clan::OnTeamChangedEvent> teamChanged{*this, &Contest::OnTeamChanged};
};

}  // namespace Contest
