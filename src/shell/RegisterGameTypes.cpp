#include "shell/RegisterGameTypes.h"

#include "analytics/RegisterAnalyticsTypes.h"
#include "board/engine/RegisterEngineTypes.h"
#include "board/model/RegisterBoardTypes.h"
#include "board/view/RegisterBoardViewTypes.h"
#include "board/view/hud/RegisterHudTypes.h"
#include "board/view/screen/RegisterScreenTypes.h"
#include "economy/RegisterEconomyTypes.h"
#include "foundation/base/RegisterFoundationTypes.h"
#include "foundation/platform/RegisterPlatformTypes.h"
#include "kit/Type.h"
#include "map/State_MapStandIn.h"
#include "runtime/RegisterRuntimeTypes.h"
#include "runtime/templates/Reaction.h"
#include "shell/Game.h"
#include "shell/data/RegisterDataTypes.h"
#include "shell/framework/RegisterFrameworkTypes.h"
#include "ui/RegisterUiTypes.h"
#include "ui/level/RegisterLevelUiTypes.h"

void RegisterGameTypes(Types& types) {
    RegisterFoundationTypes(types);
    RegisterBoardTypes(types);
    RegisterEngineTypes(types);
    RegisterAnalyticsTypes(types);
    RegisterEconomyTypes(types);
    RegisterDataTypes(types);
    RegisterRuntimeTypes(types);
    RegisterPlatformTypes(types);
    RegisterFrameworkTypes(types);
    RegisterUiTypes(types);
    RegisterLevelUiTypes(types);
    RegisterBoardViewTypes(types);
    RegisterHudTypes(types);
    RegisterScreenTypes(types);

    types.Add<Game, GameManager>("Game");
    types.Add<State_MapStandIn, GameState>("State_MapStandIn");
    Reactions::Add("OnPlayClick", &State_MapStandIn::OnPlayClick);
}
