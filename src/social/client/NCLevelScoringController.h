#pragma once

#include "foundation/base/ServiceLocator.h"
#include "social/client/NeighborhoodChallengePorts.h"

class NeighborhoodChallengeManager;

// Tells the server what a won level brought, and learns where the player stands then.
class NCLevelScoringController : public virtual Service {
  public:
    NCLevelScoringController(NeighborhoodChallengeManager& manager, LevelScoringPort& port)
        : manager(manager), port(port) {}

    void SubmitLevelScore(int score);

  private:
    struct LevelScore {
        std::string challenge;
        int score;
        int total;  // with it
    };
    void Submit(const LevelScore& level);
    void SubmitUnlessCounted(const LevelScore& level);
    void OnSubmitted(const IncrementLevelScoreResult& result);
    void OnFailed(const LevelScore& level, NCFailureResult failure);

    NeighborhoodChallengeManager& manager;
    LevelScoringPort& port;
};
