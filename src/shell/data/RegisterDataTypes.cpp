#include "shell/data/RegisterDataTypes.h"

#include "kit/Type.h"
#include "shell/data/LevelManager.h"

void RegisterDataTypes(Types& types) {
    types.Add<LevelsAndTaskConfigurer, AuthoredConfiguration>("Zoror3.Data.Configuration.LevelsAndTaskConfigurer");
}
