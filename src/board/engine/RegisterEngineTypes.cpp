/*
 * Ties ten concrete configuration types to string names, each together with the base type it is
 * registered under: authored configurations, target finder configurations or gameplay condition
 * configurations. The function keeps no state of its own and writes solely to the registry it is
 * given.
 */
#include "board/engine/RegisterEngineTypes.h"

#include "board/engine/LevelContinuingSystem.h"
#include "board/engine/LevelFinalScoringSystem.h"
#include "board/engine/TargetingConfigs.h"

void RegisterEngineTypes(Types& types) {
    types.Add<LevelContinuingSystemConfigurer, AuthoredConfiguration>("LevelContinuingSystemConfigurer");
    types.Add<LevelScoringSystemConfigurer, AuthoredConfiguration>("LevelScoringSystemConfigurer");
    // The name is a literal that happens to equal the class name, so renaming a class leaves its
    // registered name as it was.
    types.Add<BelowLadyBugFinderConfig, TargetFinderConfig>("BelowLadyBugFinderConfig");
    types.Add<BelowLemonadeFinderConfig, TargetFinderConfig>("BelowLemonadeFinderConfig");
    types.Add<BottomAndTopOfButterflyFinderConfig, TargetFinderConfig>("BottomAndTopOfButterflyFinderConfig");
    types.Add<SpecificCellTypeFinderConfig, TargetFinderConfig>("SpecificCellTypeFinderConfig");
    types.Add<SpecificColoredTileTypeFinderConfig, TargetFinderConfig>("SpecificColoredTileTypeFinderConfig");
    types.Add<SpecificTileTypeFinderConfig, TargetFinderConfig>("SpecificTileTypeFinderConfig");
    types.Add<AlwaysTrueGameplayConditionConfig, GameplayConditionConfig>("AlwaysTrueGameplayConditionConfig");
    types.Add<GoalNotReachedGameplayConditionConfig, GameplayConditionConfig>("GoalNotReachedGameplayConditionConfig");
}
