#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "foundation/base/AuthoredConfiguration.h"
#include "foundation/base/ServiceLocator.h"
#include "kit/Delegate.h"
#include "server/CohortManagementServerCommunicator.h"

// Knows the player's cohort: a variant of the game's tuning. A cohort is a folder of configurations, which take the
// place of the usual ones; what was configured before keeps what it has.
class UserCohortAssignmentManager : public virtual Service {
  public:
    explicit UserCohortAssignmentManager(CohortManagementServerCommunicator& communicator);

    const std::string& AssignedCohortID() const { return userAssignedCohortID; }  // empty until there is one
    const std::vector<std::string>& AllCohorts() const { return allCohorts; }
    bool DoesCohortExists(std::string_view id) const;

    // Finds one for a new player, by the server or else by chance, puts it into effect and reports it. Told once, at
    // the end, whatever came of it.
    void ManageUserCohort(Delegate<> onAssignmentDone);
    void OverrideCohort(const std::string& id);

    void SetAssignedCohortID(const std::string& id);  // counts from the next start on
    void ResetCohortTo(const std::string& id);        // the same, and the server has to follow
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
    std::vector<std::unique_ptr<VornhalConfigurationMaster>> loadedSuites;  // what they configure may ask them again
    Delegate<> onAssignmentDoneCallback;
};
inline UserCohortAssignmentManager& Cohorts() { return ServiceLocator::Find<UserCohortAssignmentManager>(); }
