#pragma once

#include "foundation/base/Hears.h"
#include "server/client/AskedFor.h"
#include "social/NeighborhoodChallengeManager.h"
#include "social/client/NeighborhoodChallengePorts.h"

// Tells the server what a won level brought, and learns where the player stands then.
class NCLevelScoringController : public virtual Service {
  public:
    NCLevelScoringController(NeighborhoodChallengeManager& manager, LevelScoringPort& port)
        : manager(manager), port(port) {}

    // Its goals are reached. Should the game end while its score is still counted, the next lobby sends what such a
    // level brings anyway.
    void OnWinBegun(int leastScore);
    void SubmitLevelScore(int score);

  private:
    struct LevelScore {
        std::string challenge;
        int score = 0;
        int total = 0;  // with it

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
    LevelScore sentBeforeWin;
    bool hasLookedForLost = false;
    int timesGivenUp = 0;  // the last score
    Hears<NeighborhoodChallengeLobbyOpenedEvent> lobbyOpened{*this, &NCLevelScoringController::OnLobbyOpened};
};
