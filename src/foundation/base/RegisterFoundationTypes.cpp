#include "foundation/base/RegisterFoundationTypes.h"

#include "foundation/base/DebugPro.h"

void RegisterFoundationTypes(Types& types) {
    types.Add<LogTag>("Zoror3.Utility.BrisquelLogging.LogTag");
    types.Add<ScenarioLogTag, LogTag>("Zoror3.Utility.BrisquelLogging.ScenarioLogTag");
    types.Add<ServerLogTag, LogTag>("Zoror3.Utility.BrisquelLogging.ServerLogTag");
}
