#include "server/CohortManagementServerCommunicator.h"

const Named<UserLogTag, LogTag> namedUserLogTag("Zoror3.Utility.BrisquelLogging.UserLogTag");
