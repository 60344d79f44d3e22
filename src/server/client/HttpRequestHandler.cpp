#include "server/client/HttpRequestHandler.h"

#include <fmt/format.h>
#include <nlohmann/json.hpp>

#include "foundation/base/TimeScheduler.h"
#include "kit/Log.h"
#include "runtime/device/Device.h"
#include "runtime/network/Web.h"

namespace {

HttpResponse<> MadeHere(int status, const std::string& message) {
    HttpResponse<> response(status, JsonText({{"Message", message}}));
    response.isFromServer = false;
    return response;
}

HttpResponse<> NotSent() {
    return MadeHere(503, "Skipping Sending the Request because of No Internet Connection on client/user side");
}

// A network may also answer in place of the server, with a page of its own.
HttpResponse<> Received(const WebAnswer& answer) {
    if (answer.IsGood() && answer.IsPage()) return NotSent();
    HttpResponse<> response(answer.status, answer.body);
    response.isFromServer = !answer.IsPage();
    return response;
}

HttpResponse<> ResponseOf(const WebAnswer& answer) {
    const auto failed = [&](int status, std::string_view kind) {
        return MadeHere(status, fmt::format("Exception Sending Http Request: {} | {} | ", kind, answer.reason));
    };
    switch (answer.failure) {
        case WebFailure::None:
            return Received(answer);
        case WebFailure::TimedOut:
            return failed(408, "TimedOut");
        case WebFailure::UnknownHost:
            return failed(404, "UnknownHost");
        default:
            return failed(417, "NotSent");
    }
}

void LogAnswer(const std::string& request, const HttpResponse<>& response) {
    const int status = response.statusCode;
    const bool isUsual = response.IsShowingSuccess() || status == 503;
    const LogLevel level = isUsual                                           ? LogLevel::Info
                           : status == 401 || status == 403 || status == 408 ? LogLevel::Warning
                                                                             : LogLevel::Error;
    PlatformLog(level, fmt::format("HttpRequestHandler | Received Response From: {} | Status: {}", request, status));
}

}  // namespace

void HttpRequestHandler::Send(const HttpRequest<>& request, Delegate<const HttpResponse<>&> onAnswer) {
    const std::string url = baseURI + request.path;
    // Headers, bodies and queries contain secrets, so they are not logged.
    const std::string shown = fmt::format("{} {}", request.method, url.substr(0, url.find('?')));
    if (baseURI.empty() || !ServiceLocator::Find<Device>().IsOnline()) {
        LogInfo(fmt::format("HttpRequestHandler | Not Sent Without a Network: {}", shown));
        return ServiceLocator::Find<TimeScheduler>().Schedule(0, {*this, [onAnswer] { onAnswer(NotSent()); }});
    }

    LogInfo(fmt::format("HttpRequestHandler | Sending Request To: {}", shown));
    WebRequest sent{.url = url, .method = request.method, .timeout = timeout};
    if (!request.body.empty() && request.method != "GET") {
        sent.body = request.body;
        sent.headers.emplace_back("Content-Type", "application/json");
    }
    sent.headers.insert(sent.headers.end(), request.headers.begin(), request.headers.end());
    ServiceLocator::Find<Web>().Send(std::move(sent), {*this, [shown, onAnswer](const WebAnswer& answer) {
                                                           const HttpResponse<> response = ResponseOf(answer);
                                                           LogAnswer(shown, response);
                                                           onAnswer(response);
                                                       }});
}
