#pragma once

#include "server/CohortManagementServerCommunicator.h"

// The game server divides them, and sends its configuration document with the cohort.
class BrisquelCohortManagementServerCommunicator : public CohortManagementServerCommunicator {
  public:
    BrisquelCohortManagementServerCommunicator();

    void RequestUserCohort(Delegate<const std::string&> onSuccess, Delegate<> onFailure) override;
    void SendUserCohort(const std::string& cohort, Delegate<> onSuccess, Delegate<> onFailure) override;
    void RequestResetCohort(const std::string& cohort) override;

  private:
    std::string serverURL;
};
