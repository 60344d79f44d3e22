#pragma once

#include <algorithm>
#include <string>
#include <vector>

#include "foundation/base/PersistentTypes.h"
#include "liveops/events/swampquest/SwampQuestEventMetaData.h"

namespace SwampQuest {

// One of the other participants who can be seen.
struct SwampQuestParticipant {
    int participantId = 0;
    std::string avatarId;
    int eliminatedAtStep = 0;  // 0 while he is still in

    bool IsEliminated() const { return eliminatedAtStep > 0; }
};

// The participants who cross the swamp with the player. None of them is real. Everything random is stored, so that a
// restart finds the same participants on the same stone. Call functions that change this within
// `KeyValueStore::Together`, along with whatever else changes.
class SwampQuestCompetitionHandler {
  public:
    SwampQuestCompetitionHandler(const std::string& key, const SwampQuestEventCompetitionConfig& config);

    void CreateCompetition() const;  // in place of any other
    void ApplyPlayerStep(int step) const;
    void ResetCompetition() const { hasCompetition.Set(false); }
    StoredValue ToReset() const { return hasCompetition.To(false); }

    bool HasCompetition() const { return hasCompetition.Get(); }
    bool IsCompetitionCompleted() const { return HasCompetition() && GetCurrentPlayerStep() >= GetStepsCount(); }
    int GetCurrentPlayerStep() const { return std::min(currentPlayerStep.Get(), GetStepsCount()); }
    int GetStepsCount() const { return config.stepsCount; }
    int GetSelectedReward() const { return selectedReward.Get(); }
    int GetTotalParticipantsCount() const { return config.totalParticipantsCount; }
    int GetRemainingParticipantsCount() const { return remainingParticipantsCount.Get(); }
    std::vector<SwampQuestParticipant> GetVisibleBots() const;

  private:
    struct Bot {
        PersistentString avatarId;
        PersistentInt eliminatedAtStep;
    };
    void ApplyVisibleBotEliminations(int step) const;

    const SwampQuestEventCompetitionConfig& config;
    const PersistentBool hasCompetition;
    const PersistentInt currentPlayerStep;
    const PersistentInt selectedReward;
    const PersistentInt finalSurvivorsCount;
    const PersistentInt remainingParticipantsCount;
    std::vector<Bot> bots;
};

}  // namespace SwampQuest
