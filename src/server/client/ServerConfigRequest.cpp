/*
 * Fetches the configuration document and the server's time over the older connection. Each request
 * goes through Send, which is given the member function that reads the answer, TakeDocument or
 * TakeTime, and passes the status returned by it to the caller. If an answer came too late for its
 * time to be trusted, Send asks for the time separately before it reports. The server's address
 * and the network are checked anew for each request.
 */
#include "server/client/ServerConfigRequest.h"

#include <fmt/format.h>
#include <nlohmann/json.hpp>

#include "foundation/base/DebugPro.h"
#include "foundation/base/DeviceClock.h"
#include "foundation/base/TimeScheduler.h"
#include "kit/Json.h"
#include "kit/ValueType.h"
#include "runtime/device/Device.h"
#include "server/AnswerReading.h"
#include "server/ITimeManager.h"
#include "server/ServerConfigManager.h"
#include "server/client/GameServerMessages.h"
#include "server/client/URLRepositoryService.h"
#include "server/client/UserCohortAssignmentManager.h"

namespace {

constexpr const char* Ok = "OK";
constexpr const char* Failed = "Failed";

// Some servers still use the former name of the first cohort.
bool IsSameCohort(const std::string& local, const std::string& server) {
    // This works in one direction only: a local "Offline_1" fits "DEF" from the server, but a
    // local "DEF" does not fit "Offline_1".
    return local == server || (local == "Offline_1" && server == "DEF");
}

void FollowCohortOf(const ServerConfigData& document) {
    auto& cohorts = Cohorts();
    // A document without a cohort leaves the local one alone. In a real mismatch the server's
    // cohort wins.
    if (document.cohort.empty() || IsSameCohort(cohorts.AssignedCohortID(), document.cohort)) return;
    DebugPro::LogError<ServerLogTag>(fmt::format("Mismatch between Local and Server Cohort. Local:{} Server:{}",
                                                 cohorts.AssignedCohortID(), document.cohort));
    cohorts.OverrideCohort(document.cohort);
}

}  // namespace

std::string ServerConfigRequest::ServerURL() const {
    // The argument of value_or is evaluated even if another server is set, so the URL repository
    // has to be registered in either case.
    return otherServerURL.value_or(ServiceLocator::Find<URLRepositoryService>().CurrentUrls().QuillmarkServer);
}

bool ServerConfigRequest::IsConnected() const {
    return !ServerURL().empty() && ServiceLocator::Find<Device>().IsOnline();
}

void ServerConfigRequest::CheckForUpdate(Delegate<const std::string&> onResult) {
    HTTPRequest request = PlayerRequest(ServerURL() + "/info", Cohorts().AssignedCohortID());
    request.timeOut = 4;
    Send(request, &ServerConfigRequest::TakeDocument, std::move(onResult));
}

void ServerConfigRequest::CheckForFirstUpdate(Delegate<> onComplete) {
    // Drops the result, so the start of the game goes on even after "Failed".
    const Delegate<const std::string&> goOn(*this, [onComplete](const std::string&) { onComplete(); });
    if (!ServiceLocator::Find<ServerConfigManager>().IsFresh()) return CheckForUpdate(goOn);
    ServerTime().IsTimeSyncedWithServer() ? onComplete() : UpdateServerTime(goOn);
}

void ServerConfigRequest::TryUpdateConfig(Delegate<> onSuccess, Delegate<> onFail) {
    // This has to be asked before CheckForUpdate, because Send reports a missing connection as
    // "OK" and onFail would not be called.
    if (!IsConnected()) return onFail();
    // Every result but "Failed" is a success here, also a status other than "OK".
    CheckForUpdate(
        {*this, [onSuccess, onFail](const std::string& result) { result == Failed ? onFail() : onSuccess(); }});
}

void ServerConfigRequest::UpdateServerTime(Delegate<const std::string&> onResult) {
    Send({.requestType = HTTPRequestType::POST,
          .url = ServerURL() + "/time",
          .body = "aa",  // the server expects these two letters
          .headers = {{"Content-Type", "application/json"}}},
         &ServerConfigRequest::TakeTime, std::move(onResult));
}

void ServerConfigRequest::Send(const HTTPRequest& request,
                               std::string (ServerConfigRequest::*take)(const std::string& answer),
                               Delegate<const std::string&> onResult) {
    // The result goes through the scheduler with no delay, rather than being passed on directly
    // from here.
    if (!IsConnected()) return ServiceLocator::Find<TimeScheduler>().Schedule(0, {*this, [onResult] { onResult(Ok); }});
    // The moment of asking is captured as the request is sent, since ReadTimedAnswer needs it to
    // judge whether the time in the answer is still current.
    const auto finish = [this, take, onResult, asked = UtcNow()](const std::string& answer) {
        std::string result;
        const bool isTimeCurrent = ReadTimedAnswer(asked, [&] { result = (this->*take)(answer); });
        if (isTimeCurrent) return onResult(result);
        // The first answer's result is kept and reported, whatever becomes of the request for the
        // time.
        UpdateServerTime({*this, [onResult, result](const std::string&) { onResult(result); }});
    };
    ServiceLocator::Find<ServerConnection>().Request(request, {*this, finish},
                                                     {*this, [onResult](const std::string&) { onResult(Failed); }});
}

std::string ServerConfigRequest::TakeDocument(const std::string& answer) {
    Json document;
    ServerConfigManager& manager = ServiceLocator::Find<ServerConfigManager>();
    // An answer that cannot be used gives "OK" too: "Failed" from Send means that the connection
    // reported a failure.
    if (!ReadOkAnswer(answer, document) || !manager.TakeParsed(document)) return Ok;
    // Must follow TakeParsed, as it compares with the document that the manager holds now.
    FollowCohortOf(manager.Data());
    return manager.Data().status;
}

std::string ServerConfigRequest::TakeTime(const std::string& answer) {
    Json tree;
    ServerConfigData data;
    if (!ReadOkAnswer(answer, tree) || !tree.is_object()) return Ok;
    // Read into a document of its own, so that this answer cannot overwrite the configuration in
    // the manager. Only its time and status are used.
    ReadAnswer(tree, data);
    ServiceLocator::Find<ServerConfigManager>().UpdateServerTime(data.serverTimeUtc);
    ServerTime().RefreshTimeSyncWithServer(data.serverTimeUtc);
    return data.status;
}
