#include "server/client/BrisquelCohortManagementServerCommunicator.h"

#include <nlohmann/json.hpp>

#include "foundation/base/DeviceClock.h"
#include "foundation/base/GenericServiceFactory.h"
#include "foundation/base/PersistentTypes.h"
#include "kit/Json.h"
#include "kit/Type.h"
#include "kit/ValueType.h"
#include "server/ServerConfigManager.h"
#include "server/client/GameServerMessages.h"
#include "server/client/URLRepositoryService.h"

namespace {

// The cohort that the server is known to have stored for this player.
const PersistentString sentCohort("BrisquelCohortManagement_SentCohort");

const Named<BrisquelCohortManagementServerCommunicator, CohortManagementServerCommunicator> named(
    "Zoror3.Cohort.BrisquelCohortManagementServerCommunicator");

const Named<GenericServiceFactoryConfigurer<CohortManagementServerCommunicator>, AuthoredConfiguration> namedFactory(
    "UserCohortCommunicationFactoryConfigurer");

ServerConnection& CohortServer() { return ServiceLocator::Find<ServerConnection>(); }

// Takes the document and returns its cohort. Empty if the answer names none or is not a document.
std::string TakeDocument(const std::string& answer) {
    Json tree;
    if (!ParseJson(answer, tree) || !tree.is_object()) return {};
    const Json& document = tree["data"];
    if (!document.is_object() || !document.value("cohort", Json()).is_string()) return {};
    return ServiceLocator::Find<ServerConfigManager>().TakeParsed(document) ? document["cohort"].get<std::string>()
                                                                            : "";
}

}  // namespace

BrisquelCohortManagementServerCommunicator::BrisquelCohortManagementServerCommunicator()
    : serverURL(ServiceLocator::Find<URLRepositoryService>().CurrentUrls().QuillmarkServer) {}

void BrisquelCohortManagementServerCommunicator::RequestUserCohort(Delegate<const std::string&> onSuccess,
                                                                   Delegate<> onFailure) {
    CohortServer().Request(PlayerRequest(serverURL + "/info"),
                           {*this,
                            [onSuccess, onFailure, asked = UtcNow()](const std::string& answer) {
                                std::string cohort;
                                ReadTimedAnswer(asked, [&] { cohort = TakeDocument(answer); });
                                if (cohort.empty()) {
                                    DebugPro::LogError<UserLogTag>("The server's answer names no cohort");
                                    return onFailure();
                                }
                                sentCohort.Set(cohort);
                                onSuccess(cohort);
                            }},
                           {*this, [onFailure](const std::string&) { onFailure(); }});
}

void BrisquelCohortManagementServerCommunicator::SendUserCohort(const std::string& cohort, Delegate<> onSuccess,
                                                                Delegate<> onFailure) {
    if (cohort == sentCohort.Get()) return onSuccess();
    CohortServer().Request(PlayerRequest(serverURL + "/info", cohort),
                           {*this,
                            [cohort, onSuccess](const std::string&) {
                                sentCohort.Set(cohort);
                                onSuccess();
                            }},
                           {*this, [onFailure](const std::string&) { onFailure(); }});
}

void BrisquelCohortManagementServerCommunicator::RequestResetCohort(const std::string& cohort) {
    CohortServer().Request(PlayerRequest(serverURL + "/player/cohort/force-update", cohort), {}, {});
}
