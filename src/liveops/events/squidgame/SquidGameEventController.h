#pragma once

#include "liveops/core/LiveEvent.h"
#include "liveops/events/common/EventClock.h"
#include "liveops/events/common/PackageOnSale.h"
#include "liveops/events/squidgame/SquidGameScreens.h"
#include "liveops/events/squidgame/SquidGameTickets.h"
#include "server/client/AnswerScript.h"

namespace SquidGame {

// Where a player stands, which is also what a lobby shows him.
enum class PlayerStatus {
    Waiting,     // the first step has not begun
    Playing,     // his step still has boards to win
    RewardDue,   // he has passed his step, but does not have its reward yet
    Through,     // he waits for the next step, and may vote
    CanGoOn,     // the next step runs: call FinishStep
    Out,         // he did not pass a step in time; he may buy his way back
    Survivor,    // he has passed the last step, and has a share of the pot
    OutForGood,  // he is out, and the last step is over
};

// A board of a step, both counted from 0. A level keeps its board from start to end.
struct SquidGameBoard {
    int step = 0;
    int index = 0;
};

// Survival: a series of steps that follow the server's clock. In each step, the player has to win some boards in a row.
// If he does not manage that in time he is out, unless he pays to come back. Those who pass the last step share a pot
// of coins.
//
//     Waiting -> Playing -> RewardDue -> Through -> CanGoOn -> Playing … -> Survivor -> ClaimGrandPrize
//                   \-> Out -> Revive -> Playing …                 \-> OutForGood
class SquidGameEventController : public Living {
    using Survival = SquidGameEventController;

  public:
    explicit SquidGameEventController(const SquidGameMetaData& data);
    static Standing StandingOf(const SquidGameMetaData& data);

    const SquidGameMetaData& Data() const { return data; }
    const SquidGameProfiler& Stored() const { return stored; }
    SquidGameScreens& Screens() { return screens; }

    Signal<> OnChanged;  // tells a lobby to draw anew: something was done or answered, or another phase runs

    // --- Time
    SquidGameState State() const { return data.StateAt(clock.Now()); }
    TimeSpan GetRemainedTime() const;  // of the phase
    bool HasBegun() const;             // until then a popup opens in place of the lobby
    // Asks the server for its time and for the tickets, unless they are known. Without them, a player cannot come back
    // or claim his share of the pot.
    void AskServerAgain();

    // --- A visit: call Open before the popup or the lobby opens, and OnLobbySeen once the player sees the lobby
    void Open();
    void OnLobbySeen(Delegate<> onShown = {});  // hands over the reward that is due

    // --- The player
    PlayerStatus GetPlayerStatus() const;
    int CurrentStep() const;  // his own, which may be over
    const SquidGameStep& GetCurrentStep() const { return data.steps[CurrentStep()]; }
    int LastStep() const { return static_cast<int>(data.steps.size()) - 1; }

    // --- Levels
    bool CanPlay() const;
    SquidGameBoard CurrentBoard() const;  // the next one to win
    Ptr<BoardConfig> Load(const SquidGameBoard& board) const;
    bool DoesCount(const SquidGameBoard& board) const;  // until the time of its step is up
    // After a lost board, the step begins anew. If the player continues the board and wins it after all, it counts.
    // Nothing changes once the time of the step is up.
    void Win(const SquidGameBoard& board);
    void Lose(const SquidGameBoard& board);

    // --- Between steps
    void FinishStep(Delegate<> onShown = {});  // goes on to the next step, and gives a reward that is still due
    bool CanVote() const;
    void Vote(int option);

    // --- When the player is out
    // The package that brings him back; null unless he is Out. He cannot pay before the server has told the time.
    // OnChanged does not tell when the time, a price or the result of a payment arrives, so call both functions once a
    // second.
    Ptr<const SquidGameRevivePackage> RevivePackage() const;
    bool CanRevive() const;
    bool WasPaymentInterrupted() const;  // the game was closed meanwhile; he may have paid all the same
    // Buys the package. Once it is paid for, the player is back in the step that runs by then, and OnChanged is raised.
    void Revive();

    // --- What the server tells
    int Participants() const;  // how many players have passed the player's step; 0 before the first answer
    bool IsLoadingParticipants() const { return tickets.IsLoading(); }
    std::string LotteryCode() const;  // "..." without a ticket, "???" if the ticket has no code

    // --- The pot
    int GetGrandPrize() const;  // the player's share
    bool CanClaimGrandPrize() const;
    void ClaimGrandPrize(Delegate<> onShown = {});

    // --- Analytics: "OpenPreStepLink"
    void SendAnalytics(const std::string& eventName) const;
    void SendAnalytics(const SquidGameBoard& board, std::string_view what) const;  // "Load", "Win", "Lose", "ExtraMove"

    // --- For developers
    void Debug_Reset();
    void Debug_MoveTime(std::int64_t seconds);
    void Debug_SetMockBehaviour(bool enabled);

  private:
    void SendAnalyticsOnce(const std::string& eventName) const;
    bool IsUnderWay(int step) const;  // it runs, and the player is in it
    bool IsTimeKnown() const;         // from the server, not just from the device
    void SyncTime();
    bool IsLastStepOver() const;
    void Tick();
    void SpendRevive();
    void ReportLatePayment();
    void LoadTickets();

    const SquidGameMetaData& data;
    const SquidGameProfiler stored{data};
    const EventClock clock{stored.id + "_Time_timeOffset", data.originTime, data.endTime, {}};
    const PackagesOnSale<SquidGameRevivePackage> revives;  // of all steps, one after the other
    SquidGameTickets tickets{data, stored};
    bool areTicketsFinal = false;  // the latest tickets were asked for after the last step
    SquidGameState lastState = State();
    std::optional<AnswerScript> mockServer;
    SquidGameScreens screens{*this};
};

}  // namespace SquidGame
