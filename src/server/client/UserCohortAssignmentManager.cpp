/*
 * Settles on a cohort and registers its configurations. A stored cohort is used right away.
 * Otherwise the server is asked, and an unknown id or a failure leads to a random offline cohort.
 * Both ways lead through LoadCohortConfiguration, which reports the cohort, to Finish.
 * userAssignedCohortID is the copy in memory, storedCohort the one that outlasts the session.
 */
#include "server/client/UserCohortAssignmentManager.h"

#include <algorithm>
#include <fmt/format.h>
#include <utility>

#include "foundation/base/Authored.h"
#include "foundation/base/KeyValueStore.h"
#include "foundation/base/PersistentTypes.h"
#include "foundation/base/ScenorEx.h"
#include "kit/ValueType.h"

namespace {

// ClearCohort deletes this key by its literal name, so the two must stay the same.
const PersistentString storedCohort("CohortID");

struct CohortSettings {
    std::vector<std::string> cohorts;
    std::vector<std::string> offlineCohorts;  // one of these is drawn if no server names a cohort

    void Describe(Fields& field) {
        field("cohortConfigs", cohorts);
        field("availableCohortConfigsForOfflineAssignment", offlineCohorts);
    }
};
const Named<SettingsConfigurer<CohortSettings>, AuthoredConfiguration> named("UserCohortAssignmentManagerConfigurer");

}  // namespace

UserCohortAssignmentManager::UserCohortAssignmentManager(CohortManagementServerCommunicator& communicator)
    : communicationManager(communicator), userAssignedCohortID(storedCohort.Get()) {
    CohortSettings settings = Authored<CohortSettings>();
    allCohorts = std::move(settings.cohorts);
    availableOfflineCohorts = std::move(settings.offlineCohorts);
}

bool UserCohortAssignmentManager::DoesCohortExists(std::string_view id) const {
    return std::ranges::find(allCohorts, id) != allCohorts.end();
}

void UserCohortAssignmentManager::ManageUserCohort(Delegate<> onAssignmentDone) {
    onAssignmentDoneCallback = std::move(onAssignmentDone);
    if (!userAssignedCohortID.empty()) return ActivateAssignedCohort();
    // The game does not wait long for this answer. Another one may have set the cohort by the time it comes.
    const auto assign = [this](const std::string& id) {
        if (!userAssignedCohortID.empty()) return Finish();
        DoesCohortExists(id) ? AssignAndLoadCohort(id) : AssignAndLoadCohortLocally();
    };
    // A failure is treated as an empty answer, so it takes the same path as an id that is not in
    // allCohorts.
    communicationManager.RequestUserCohort({*this, assign}, {*this, [assign] { assign({}); }});
}

void UserCohortAssignmentManager::OverrideCohort(const std::string& id) {
    SetAssignedCohortID(id);
    ActivateAssignedCohort();
}

void UserCohortAssignmentManager::SetAssignedCohortID(const std::string& id) {
    userAssignedCohortID = id;
    storedCohort.Set(id);
}

void UserCohortAssignmentManager::ResetCohortTo(const std::string& id) {
    communicationManager.RequestResetCohort(id);
    SetAssignedCohortID(id);
}

// Removes the stored copy only. AssignedCohortID() keeps its value until the next start, when
// ManageUserCohort asks the server again.
void UserCohortAssignmentManager::ClearCohort() { KeyValues().DeleteKey("CohortID"); }

void UserCohortAssignmentManager::AssignAndLoadCohort(const std::string& id) {
    SetAssignedCohortID(id);
    DebugPro::LogInfo<UserLogTag>("Assigned Cohort : " + id);
    LoadCohortConfiguration();
}

// The drawn cohort is stored like one from the server, so the player keeps it at later starts.
void UserCohortAssignmentManager::AssignAndLoadCohortLocally() {
    DebugPro::LogInfo<UserLogTag>("Assigning Cohort locally");
    AssignAndLoadCohort(ScenorEx::RandomOne(availableOfflineCohorts, Random::Shared()));
}

void UserCohortAssignmentManager::ActivateAssignedCohort() {
    if (DoesCohortExists(userAssignedCohortID)) return LoadCohortConfiguration();
    DebugPro::LogError<UserLogTag>("Assigning an invalid Cohort : " + userAssignedCohortID);
    AssignAndLoadCohortLocally();
}

void UserCohortAssignmentManager::LoadCohortConfiguration() {
    DebugPro::LogInfo<UserLogTag>("Cohort | Loading Configuration for Cohort " + userAssignedCohortID);
    // The suite is held by pointer, so its address stays the same when the vector grows.
    loadedSuites.push_back(std::make_unique<VornhalConfigurationMaster>("cohorts/" + userAssignedCohortID));
    loadedSuites.back()->RegisterSelf(ServiceLocator::Find<ConfigurationManager>());
    // Success and failure of the report both finish, as the cohort is already in effect here.
    const Delegate<> finish(*this, &UserCohortAssignmentManager::Finish);
    communicationManager.SendUserCohort(userAssignedCohortID, finish, finish);
}

// The callback is taken out before it runs, so a second call cannot repeat it, and one that is set
// meanwhile is not erased.
void UserCohortAssignmentManager::Finish() { std::exchange(onAssignmentDoneCallback, {})(); }
