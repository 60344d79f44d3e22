#include "board/engine/RegisterEngineTypes.h"

#include "board/engine/LevelContinuingSystem.h"
#include "board/engine/LevelFinalScoringSystem.h"

void RegisterEngineTypes(Types& types) {
    types.Add<LevelContinuingSystemConfigurer, AuthoredConfiguration>("LevelContinuingSystemConfigurer");
    types.Add<LevelScoringSystemConfigurer, AuthoredConfiguration>("LevelScoringSystemConfigurer");
}
