#pragma once

#include <optional>

#include "foundation/base/SequentialSortedTaskChain.h"
#include "liveops/events/common/LevelFate.h"
#include "liveops/events/common/SeasonPassBadgeEarnedGameEvent.h"
#include "liveops/events/racing/RacingBot.h"
#include "liveops/events/racing/RacingRules.h"
#include "liveops/events/racing/RacingServerRequestsHandler.h"

namespace Racing {

// The stages of a race: the participants and their progress, the player's prize, and the next stage. It depends on no
// screen, and can be asked at any time, even if no stage has begun.
class RacingStageHandler : public Living {
  public:
    RacingStageHandler(const RacingEventMetaData& data, const RacingRules& rules, const RacingProfiler& stored);

    // --- The stage that runs, or ran last
    StageState State() const { return static_cast<StageState>(stored.currentStageState.Get()); }
    int Index() const;
    int Goal() const { return data.racingStages[Index()].Goal(); }
    const std::vector<RacingStageRewardsData>& Rewards() const { return data.racingStages[Index()].rewards; }

    int Progress() const;                       // the player's
    std::vector<Racer> GetLeaderboard() const;  // from the first place to the last; only those who take part
    std::optional<int> GetRate() const;         // the player's place, from 1 on; none before the first stage
    std::string GetName(int lane) const;        // perhaps empty
    std::string GetAvatar(int lane) const;      // a sprite

    int TakeLastProgress() { return std::exchange(lastProgress, 0); }  // of the last level, to be shown once
    bool IsCloseToEnd() const { return State() == StageState::StageStarted && Progress() + 1 == Goal(); }
    int AtStake() const;  // steps that the player would lose or not get by giving up the running level

    // --- The prize
    bool CheckAnyClaimableStage() const { return !ClaimablePrizes().empty(); }
    void ClaimRewards(Delegate<> onShown);

    // --- The next stage
    int NextIndex() const;
    int NextGoal() const { return data.racingStages[NextIndex()].Goal(); }
    bool CanStart() const;
    bool ShouldShowLosePopup() const { return stored.shouldShowLosePopup.Get() && CanStart(); }
    // Looks for opponents, and changes nothing yet. It fails without a connection.
    void FindBots(Delegate<bool> onFound);
    bool StartStage();  // against the opponents that were found

    // --- The end
    TimeSpan GetRemainedTime() const;
    bool IsOver() const;  // nothing is left to race for, nor to claim
    // Whether the race has ended because its last stage is won. Static, so that no controller is needed to ask this.
    static bool IsWon(const RacingEventMetaData& data, const RacingProfiler& stored);

    // Ends the running stage if it is decided. Each main menu does the same, and so does a new connection.
    void TryUpdateStage();

    // For testers
    void Debug_Win();
    void Debug_Lose();

    RacingServerRequestsHandler server;

  private:
    struct ClaimablePrize {
        int stage;
        int place;
        Ptr<const RacingStageRewardsData> rewards;
    };
    std::vector<ClaimablePrize> ClaimablePrizes() const;
    bool IsLast() const { return Index() + 1 == int(data.racingStages.size()); }
    bool IsRunning() const { return State() == StageState::StageStarted && Progress() < Goal(); }
    bool IsTimeOver() const;
    std::int64_t StageTime() const;
    std::vector<int> LuckyLanes() const;
    std::string NameForAnalytics(std::string_view what) const;

    void CreateBots();
    void OnLevelWon();
    void OnLevelGivenUp();
    void OnBadgesEarned(const SeasonPassBadgeEarnedGameEvent& earned);
    void OnConnectionChanged(bool) { TryUpdateStage(); }
    void Advance(int steps);
    void UndoWrongLoss();
    void UpdateStage();
    void CorrectFinishTime();
    void FinishStage(StageState result);

    const RacingEventMetaData& data;
    const RacingRules& rules;
    const RacingProfiler& stored;
    std::vector<RacingBot> bots;                         // by their lanes
    std::optional<std::vector<std::string>> foundNames;  // for the next stage
    int lastProgress = 0;

    LevelFate fate{
        {.won = {*this, &RacingStageHandler::OnLevelWon}, .givenUp = {*this, &RacingStageHandler::OnLevelGivenUp}}};
    Hears<SeasonPassBadgeEarnedGameEvent> badgesEarned{*this, &RacingStageHandler::OnBadgesEarned};
    Hears<MainMenuInFrontEvent> mainMenuInFront{*this, &RacingStageHandler::TryUpdateStage};
    Connection connectionChanged = server.OnConnectionChanged.Connect(*this, &RacingStageHandler::OnConnectionChanged);
};

}  // namespace Racing
