#pragma once

#include <string>

#include "foundation/base/DebugPro.h"
#include "foundation/base/ServiceLocator.h"
#include "kit/Delegate.h"

struct UserLogTag : LogTag {};

// Divides the players into cohorts.
class CohortManagementServerCommunicator : public virtual Service {
  public:
    virtual void RequestUserCohort(Delegate<const std::string&> onSuccess, Delegate<> onFailure) = 0;
    virtual void SendUserCohort(const std::string& cohort, Delegate<> onSuccess, Delegate<> onFailure) = 0;
    virtual void RequestResetCohort(const std::string& cohort) = 0;
};
