/*
 * Declares the calls that fetch the chat, add a message to it or report one; all three go through
 * the private Refresh.
 */
#pragma once

#include "clan/client/ModelsContainer.h"
#include "clan/client/RequestController.h"

namespace Clan {

// Every answer brings the whole chat.
class ChatController : public Living {
  public:
    ChatController(RequestController& requests, Chat& chat) : requests(requests), chat(chat) {}

    void RefreshMessages(OnSuccess onSuccess, OnFail onFail);
    void SendMessage(const std::string& message, OnSuccess onSuccess, OnFail onFail);
    void ReportMessage(const std::string& messageId, OnSuccess onSuccess, OnFail onFail);

  private:
    void Refresh(HttpRequest<> request, OnSuccess onSuccess, OnFail onFail);

    RequestController& requests;
    // Belongs to the models and must outlive this object.
    Chat& chat;
    // Shared by all three requests, as any of them may bring the newest chat.
    AnswerOrder order;
};

}  // namespace Clan
