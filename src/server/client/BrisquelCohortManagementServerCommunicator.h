#pragma once

#include "server/CohortManagementServerCommunicator.h"

// Gets the cohort from the game server, which sends its configuration document with it.
class BrisquelCohortManagementServerCommunicator : public CohortManagementServerCommunicator {
  public:
    BrisquelCohortManagementServerCommunicator();

    void RequestUserCohort(Delegate<const std::string&> onSuccess, Delegate<> onFailure) override;
    void SendUserCohort(const std::string& cohort, Delegate<> onSuccess, Delegate<> onFailure) override;
    void RequestResetCohort(const std::string& cohort) override;

  private:
    std::string serverURL;
};
