#pragma once

#include "foundation/base/Hears.h"
#include "server/client/AskedFor.h"
#include "social/NeighborhoodChallengeManager.h"
#include "social/client/NeighborhoodChallengePorts.h"

// Tells the server the score of a won level, and learns the player's new standing.
class NCLevelScoringController : public virtual Service {
  public:
    NCLevelScoringController(NeighborhoodChallengeManager& manager, LevelScoringPort& port)
        : manager(manager), port(port) {}

    // Call it when the level's goals are reached. If the game ends while the score is still being counted, the next
    // lobby sends `leastScore`, which such a level brings in any case.
    void OnWinBegun(int leastScore);
    void SubmitLevelScore(int score);

  private:
    struct LevelScore {
        std::string challenge;
        int score = 0;
        int total = 0;  // the player's total, this score included

        void Describe(Fields& field);
        bool operator==(const LevelScore&) const = default;
    };
    void OnLobbyOpened();
    void Submit(const LevelScore& level);
    void SubmitUnlessCounted(const LevelScore& level);
    void OnSubmitted(const LevelScore& level, const IncrementLevelScoreResult& result);
    void OnFailed(const LevelScore& level, NCFailureResult failure);

    NeighborhoodChallengeManager& manager;
    LevelScoringPort& port;
    const AskedFor<LevelScore> sent{"NeighborhoodChallenge_SentScore"};
    LevelScore sentBeforeWin;       // what was still unanswered when the last win began
    bool hasLookedForLost = false;  // false: the next lobby or win sends a score again that was never answered
    bool hasFailed = false;         // the last request; the question about it may have closed with its screen
    int timesGivenUp = 0;           // how often the player gave up on the last score
    Hears<NeighborhoodChallengeLobbyOpenedEvent> lobbyOpened{*this, &NCLevelScoringController::OnLobbyOpened};
};
