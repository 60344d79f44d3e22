#include "liveops/events/common/OrdinaryLevel.h"

#include "board/model/config/BoardConfig.h"
#include "economy/GameProfiler.h"
#include "shell/data/LevelManager.h"
#include "social/NeighborhoodChallengeManager.h"
#include "ui/transitions/GameTransitionManager.h"

namespace {

OrdinaryLevel LevelOf(int number, Ptr<const BoardConfig> level) {
    if (!level) return {number};
    const bool isChallenge = level->HasChallengeLevel();
    return {number, isChallenge ? DifficultyLevel::VeryHard : level->levelConfig.difficultyLevel, isChallenge};
}

}  // namespace

std::optional<OrdinaryLevel> OrdinaryLevel::Current() {
    const GameProfiler& profile = Profile();
    const GameTransitionManager& screens = Transitions();
    if (screens.IsInCampaign() || screens.IsInMap()) {
        const LevelManager& levels = ServiceLocator::Find<LevelManager>();
        const int next = profile.LastUnlockedLevel();
        return LevelOf(next, next < levels.TotalLevels() ? levels.GetLevelConfig(next) : nullptr);
    }
    if (!ServiceLocator::Has<NeighborhoodChallengeManager>()) return {};
    const NeighborhoodChallengeManager& challenge = Challenge();
    const Ptr<const BoardConfig> chosen = challenge.IsInNeighborhoodChallenge() ? challenge.CurrentLevel() : nullptr;
    if (!chosen) return {};
    return OrdinaryLevel{profile.NeighborhoodChallengeSelectedLevel(), chosen->levelConfig.difficultyLevel};
}
