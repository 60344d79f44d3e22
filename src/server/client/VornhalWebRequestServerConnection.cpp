/*
 * Turns an HTTPRequest into a WebRequest, sends it through Web and sorts the answer into success
 * or failure. The body of a good answer goes to onSuccess. A refusal by the server reaches
 * onFailure with its body, while timeouts, broken connections and web pages reach it as
 * TimeOutMessage, which IsTimeOut recognises. LogFailure sees each failure before the caller does.
 */
#include "server/client/VornhalWebRequestServerConnection.h"

#include <algorithm>
#include <fmt/format.h>

#include "foundation/base/DebugPro.h"
#include "foundation/base/GenericServiceFactory.h"
#include "kit/ValueType.h"
#include "runtime/device/Device.h"
#include "runtime/network/Web.h"
#include "server/client/UrlEncoded.h"

namespace {

const Named<VornhalWebRequestServerConnection, ServerConnection> named(
    "Zoror3.Network.VornhalWebRequestServerConnection");
// The kind of connection is chosen by an authored configuration.
const Named<GenericServiceFactoryConfigurer<ServerConnection>, AuthoredConfiguration> namedServerConnection(
    "ServerConnectionFactoryConfigurer");

constexpr const char* TimeOutMessage = "Timeout";

// With a = "x y" followed by b = "1" the result is "?a=x%20y&b=1". Without parameters it is empty
// and the URL stays as it was. The URL must not have a query of its own, as this one starts with
// '?'.
std::string QueryOf(const HTTPRequest& request) {
    std::string query;
    for (const auto& [key, value] : request.parameters)
        query += fmt::format("{}{}={}", query.empty() ? '?' : '&', UrlEncoded(key), UrlEncoded(value));
    return query;
}

// Only a POST carries the body; the other types carry the parameters in the URL.
WebRequest ToWeb(const HTTPRequest& request, float timeout) {
    const bool isPost = request.requestType == HTTPRequestType::POST;
    return {.url = isPost ? request.url : request.url + QueryOf(request),
            .method = std::string(NameOf(request.requestType)),
            .headers = {request.headers.begin(), request.headers.end()},
            .body = isPost ? request.body : "",
            .timeout = timeout,
            .redirectLimit = request.redirectLimit};
}

// A refused authorization is mere information. Other failures with a status are errors, but only
// while the device is online. Without a status nothing is logged, except for a timeout.
void LogFailure(const WebAnswer& answer, const std::string& url, int timeout) {
    if (answer.failure == WebFailure::TimedOut)
        DebugPro::LogWarning<ServerLogTag>(
            fmt::format("Warning: {} | Url: {} | TimeoutDuration: {}", TimeOutMessage, url, timeout));
    else if (answer.status == 401 || answer.status == 403)
        DebugPro::LogInfo<ServerLogTag>(fmt::format("Authorization | ResponseCode: {} | Url: {}", answer.status, url));
    else if (answer.status > 0 && ServiceLocator::Find<Device>().IsOnline())
        DebugPro::LogError<ServerLogTag>(
            fmt::format("Error: {} | ResponseCode: {} | Url: {}", answer.reason, answer.status, url));
}

}  // namespace

// The fraction of a timeout is cut off: 7.9 seconds become 7, and 0.4 becomes 1.
void VornhalWebRequestServerConnection::Request(const HTTPRequest& request, Delegate<const std::string&> onSuccess,
                                                Delegate<const std::string&> onFailure) {
    // Whole seconds, and at least one, as 0 would wait forever.
    const int timeout = std::max(1, static_cast<int>(request.timeOut.value_or(defaultTimeout)));
    // If there is no '?', find returns npos and substr keeps the whole address.
    const std::string shown = request.url.substr(0, request.url.find('?'));  // without the ids and texts of players
    DebugPro::LogInfo<ServerLogTag>(fmt::format("Request | Type: {} | UsedTimeOutDuration: {} | URL: {}",
                                                NameOf(request.requestType), timeout, shown));
    ServiceLocator::Find<Web>().Send(
        ToWeb(request, float(timeout)),
        {*this, [shown, timeout, onSuccess, onFailure](const WebAnswer& answer) {
             // Any status below 400 counts as success, also a 204 with an empty body.
             if (answer.failure == WebFailure::None && answer.status < 400 && !answer.IsPage()) {
                 DebugPro::LogInfo<ServerLogTag>(
                     fmt::format("SERVER | Response | URL: {} | UsedTimeOutDuration: {} | ResponseCode: {}", shown,
                                 timeout, answer.status));
                 return onSuccess(answer.body);
             }
             LogFailure(answer, shown, timeout);
             // A broken connection, or a page from somebody else, counts as no answer.
             const bool hasAnswered = answer.failure == WebFailure::None && !answer.IsPage();
             onFailure(hasAnswered ? answer.body : TimeOutMessage);
         }});
}

bool VornhalWebRequestServerConnection::IsTimeOut(std::string_view failure) const { return failure == TimeOutMessage; }
