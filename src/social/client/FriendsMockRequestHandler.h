#pragma once

#include "server/client/HttpRequestHandler.h"

// Answers at once, with invented friends, and never fails.
class FriendsMockRequestHandler : public HttpRequestHandler {
  public:
    FriendsMockRequestHandler() : HttpRequestHandler("") {}

    void Send(const HttpRequest<>& request, Delegate<const HttpResponse<>&> onAnswer) override;
};
