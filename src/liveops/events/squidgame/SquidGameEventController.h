#pragma once

#include "liveops/core/LiveEvent.h"
#include "liveops/events/common/EventClock.h"
#include "liveops/events/common/PackageOnSale.h"
#include "liveops/events/squidgame/SquidGameScreens.h"
#include "liveops/events/squidgame/SquidGameTickets.h"
#include "server/client/AnswerScript.h"

namespace SquidGame {

// Where a player stands, which is also what a lobby shows him.
enum class Place {
    Waiting,     // the first step has not begun
    Playing,     // his step still has boards to win
    RewardDue,   // he is through his step, and its reward is not handed over yet
    Through,     // he waits for the next step, and may vote
    CanGoOn,     // the next step runs: FinishStep
    Out,         // of a step that is over; he may buy his way back
    Survivor,    // of the last step: he has a share of the pot
    OutForGood,  // the last step is over
};

// A board of a step, both from 0 on. A level keeps it from its start to its end.
struct SquidGameBoard {
    int step = 0;
    int index = 0;
};

// Survival: steps that run by the server's clock, each with boards to be won in a row. Who has not won them in time is
// out, unless he pays to come back; those who are through the last step share a pot of coins.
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

    Signal<> OnChanged;  // a lobby draws anew: something was done or answered, or another phase runs

    // --- Time
    SquidGameState State() const { return data.StateAt(clock.Now()); }
    TimeSpan GetRemainedTime() const;  // of the phase
    bool HasBegun() const;             // until then a popup opens in place of the lobby
    void AskAgain();                   // the server: without its time and its list nobody comes back or gets his share

    // --- A visit: Open, before the popup or the lobby opens, and Greet, once the lobby is in view
    void Open();
    void Greet(Delegate<> onShown = {});  // hands over the reward that is due

    // --- The player
    Place GetPlace() const;
    int CurrentStep() const;  // his own, which may be over
    const SquidGameStep& GetCurrentStep() const { return data.steps[CurrentStep()]; }
    int LastStep() const { return static_cast<int>(data.steps.size()) - 1; }

    // --- Levels
    bool CanPlay() const;
    SquidGameBoard CurrentBoard() const;  // the next one to win
    Ptr<BoardConfig> Load(const SquidGameBoard& board) const;
    bool Counts(const SquidGameBoard& board) const;  // the time of its step is not up
    // A lost board begins the step anew; if it is continued and won after all, it counts. Nothing changes once the time
    // of its step is up.
    void Win(const SquidGameBoard& board);
    void Lose(const SquidGameBoard& board);

    // --- Between steps
    void FinishStep(Delegate<> onShown = {});  // on to the next one, and its reward if it is still due
    bool CanVote() const;
    void Vote(int option);

    // --- Out
    // What brings him back; none unless he is Out. He pays nothing before the server has told the time. That, the price
    // and the end of a payment come without a word here: ask both once a second.
    Ptr<const SquidGameRevivePackage> RevivePackage() const;
    bool CanRevive() const;
    bool WasPaymentInterrupted() const;  // by the end of the game; he may have paid all the same
    // He is back when OnChanged comes, in the step that runs by then.
    void Revive();

    // --- What the server tells
    int Participants() const;  // who are through the player's step; 0 before the first answer
    bool IsLoadingParticipants() const { return tickets.IsLoading(); }
    std::string LotteryCode() const;

    // --- The pot
    int GetGrandPrize() const;  // the player's share
    bool CanClaimGrandPrize() const;
    void ClaimGrandPrize(Delegate<> onShown = {});

    // --- For those who measure the game: "OpenPreStepLink"
    void Tell(const std::string& eventName) const;
    void Tell(const SquidGameBoard& board, std::string_view what) const;  // "Load", "Win", "Lose", "ExtraMove"

    // --- For developers
    void Debug_Reset();
    void Debug_MoveTime(std::int64_t seconds);
    void Debug_SetMockBehaviour(bool enabled);

  private:
    void TellOnce(const std::string& eventName) const;
    bool IsUnderWay(int step) const;  // for the player, too
    bool IsTimeKnown() const;         // and not just the device's
    void MakeSureOfTime();
    bool IsLastStepOver() const;
    void Tick();
    void SpendRevive();
    void TellOfLatePayment();
    void LoadTickets();

    const SquidGameMetaData& data;
    const SquidGameProfiler stored{data};
    const EventClock clock{stored.id + "_Time_timeOffset", data.originTime, data.endTime, {}};
    const PackagesOnSale<SquidGameRevivePackage> revives;  // of all steps, one after the other
    SquidGameTickets tickets{data, stored};
    bool areTicketsFinal = false;  // the latest were asked for after the last step
    SquidGameState lastState = State();
    std::optional<AnswerScript> mockServer;
    SquidGameScreens screens{*this};
};

}  // namespace SquidGame
