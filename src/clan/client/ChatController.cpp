/*
 * Builds the chat's three requests and sends them all through Refresh, which swaps the stored chat
 * for the one in the answer unless a later request has been answered first.
 */
#include "clan/client/ChatController.h"

#include "kit/ValueType.h"

namespace Clan {

namespace {

struct SendMessageRequestBody {
    std::string message;

    void Describe(Fields& field) { field("message", message); }
};

struct ReportMessageRequestBody {
    std::string messageId;

    void Describe(Fields& field) { field("message_id", messageId); }
};

}  // namespace

void ChatController::RefreshMessages(OnSuccess onSuccess, OnFail onFail) {
    Refresh(HttpRequest<>("chat/"), std::move(onSuccess), std::move(onFail));
}

void ChatController::SendMessage(const std::string& message, OnSuccess onSuccess, OnFail onFail) {
    Refresh(HttpRequest("chat/", "POST", SendMessageRequestBody{message}), std::move(onSuccess), std::move(onFail));
}

void ChatController::ReportMessage(const std::string& messageId, OnSuccess onSuccess, OnFail onFail) {
    Refresh(HttpRequest("chat/report/", "POST", ReportMessageRequestBody{messageId}), std::move(onSuccess),
            std::move(onFail));
}

void ChatController::Refresh(HttpRequest<> request, OnSuccess onSuccess, OnFail onFail) {
    // The number is drawn when asking, not when the answer comes. If a refresh gets 1 and a
    // message 2, and 2 is answered first, answer 1 is dropped. Its onSuccess still runs, as the
    // stored chat is then the newer one.
    const auto take = [this, number = order.Ask()](const Chat& answer) {
        if (order.AcceptIfNew(number)) chat = answer;
    };
    requests.Send<Chat>(std::move(request), take, std::move(onSuccess), std::move(onFail));
}

}  // namespace Clan
