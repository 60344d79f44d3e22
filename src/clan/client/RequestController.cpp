/*
 * Sends requests through the handler and turns failed ones into a ClanFailureResponse, which looks
 * for the server's reason in the body.
 */
#include "clan/client/RequestController.h"

#include <fmt/format.h>
#include <nlohmann/json.hpp>

#include "kit/Json.h"
#include "kit/Log.h"

namespace Clan {

ClanFailureResponse::ClanFailureResponse(HttpResponse<> response) : HttpResponse<>(std::move(response)) {
    // A reason is looked for in the server's answers with status 400 to 499. A 403 with {"detail":
    // "Team is full"} yields that text; a 500 yields none.
    const bool mayTellWhy = isFromServer && statusCode >= 400 && statusCode <= 499;
    if (!mayTellWhy || rawBody.empty()) return;
    Json error;
    const JsonResult result = ParseJson(rawBody, error);
    // A JSON null passes too, since find gives end() on it and the reason stays empty. A list or a
    // number is logged below instead.
    if (result && (error.is_object() || error.is_null())) {
        const auto detail = error.find("detail");
        if (detail != error.end() && detail->is_string()) clientForbiddenActionError = *detail;
        return;
    }
    LogError(
        fmt::format("Clan | Parsing Server Error Response to Client Forbidden Action Error Failed. ResponseType: "
                    "ClanFailureResponse | Raw Received Body: {} |Exception: {}",
                    rawBody, result ? "It is no object." : result.Text()));
}

std::string ClanFailureResponse::ToString() const {
    Json reason;
    // Without a reason this stays null, so the log shows null rather than an empty text.
    if (!clientForbiddenActionError.empty()) reason = {{"detail", clientForbiddenActionError}};
    const Json response = {{"StatusCode", statusCode}, {"RawBody", rawBody}, {"ClientForbiddenActionError", reason}};
    return JsonText(response) + " | Default ToString: ClanFailureResponse";
}

void RequestController::Send(HttpRequest<> request, OnSuccess onSuccess, OnFail onFail) {
    Send(std::move(request), {*this, [onSuccess, onFail](const HttpResponse<>& response) {
                                  response.IsShowingSuccess() ? onSuccess() : onFail(ClanFailureResponse(response));
                              }});
}

void RequestController::Send(HttpRequest<> request, Delegate<const HttpResponse<>&> onAnswer) {
    // Both public ways of sending pass through here, so every request asks the server for Persian
    // texts, whatever language was set before.
    request.headers["Accept-Language"] = "fa";
    handler.Send(request, std::move(onAnswer));
}

}  // namespace Clan
