#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "foundation/base/AuthoredConfiguration.h"
#include "foundation/base/ServiceLocator.h"
#include "kit/Delegate.h"
#include "server/CohortManagementServerCommunicator.h"

// Knows the player's cohort, a variant of the game's tuning. A cohort is a folder of configurations that replace the
// usual ones. Whatever was configured before keeps its values.
class UserCohortAssignmentManager : public virtual Service {
  public:
    explicit UserCohortAssignmentManager(CohortManagementServerCommunicator& communicator);

    const std::string& AssignedCohortID() const { return userAssignedCohortID; }  // empty until there is one
    const std::vector<std::string>& AllCohorts() const { return allCohorts; }
    bool DoesCohortExists(std::string_view id) const;

    // Finds a cohort for a new player, from the server or else at random, puts it into effect and reports it. Calls
    // back once at the end, whatever happened.
    void ManageUserCohort(Delegate<> onAssignmentDone);
    void OverrideCohort(const std::string& id);

    void SetAssignedCohortID(const std::string& id);  // takes effect at the next start
    void ResetCohortTo(const std::string& id);        // the same, and tells the server to follow
    void ClearCohort();

  private:
    void AssignAndLoadCohort(const std::string& id);
    void AssignAndLoadCohortLocally();
    void ActivateAssignedCohort();
    void LoadCohortConfiguration();
    void Finish();

    CohortManagementServerCommunicator& communicationManager;
    std::vector<std::string> allCohorts;
    std::vector<std::string> availableOfflineCohorts;
    std::string userAssignedCohortID;
    std::vector<std::unique_ptr<VornhalConfigurationMaster>> loadedSuites;  // the ConfigurationManager refers to them
    Delegate<> onAssignmentDoneCallback;
};
inline UserCohortAssignmentManager& Cohorts() { return ServiceLocator::Find<UserCohortAssignmentManager>(); }
